using System;
using System.Linq;
using Engine;

namespace OvellPlugins.ContentManagement;

/// <summary>Takes anything that is there.</summary>
public class DefaultContentValidator : IContentValidator
{
    public virtual bool Validate(object content)
    {
        if (Alive.Is(content))
            return true;
        EngineLog.Error("Given content is NULL!");
        return false;
    }

    protected static bool Mismatch(object content, string required)
    {
        EngineLog.Error($"Content type mismatch! Content type: {content.GetType()}; {required}");
        return false;
    }
}

/// <summary>Takes exactly one type.</summary>
public class ContentTypeValidator(Type contentType) : DefaultContentValidator
{
    public override bool Validate(object content) => base.Validate(content)
        && (content.GetType() == contentType
            || Mismatch(content, $"Required type string: {contentType.AssemblyQualifiedName}, type: {contentType}"));
}

/// <summary>Takes objects that carry a component of a type, which may be an interface.</summary>
public class BehaviourContentTypeValidator : DefaultContentValidator
{
    readonly Type m_ContentType;

    public BehaviourContentTypeValidator(Type contentType)
    {
        if (contentType is null)
            throw new ArgumentException("The required type [] null!", nameof(contentType));
        if (!CanBeComponent(contentType))
            throw new ArgumentException($"The required type [{contentType}] is not an interface or a subclass of Component!", nameof(contentType));
        m_ContentType = contentType;
    }

    protected static bool CanBeComponent(Type contentType) => contentType.IsInterface || contentType.IsSubclassOf(typeof(Component));

    public override bool Validate(object content) => base.Validate(content)
        && (content.AsSceneObject()?.Components.Any(m_ContentType.IsInstanceOfType) == true
            || Mismatch(content, $"Required type: {m_ContentType}"));
}

/// <summary>Takes engine objects of exactly one type. Says nothing about those of another.</summary>
public class EngineObjectContentTypeValidator : DefaultContentValidator
{
    readonly Type m_ContentType;

    public EngineObjectContentTypeValidator(Type contentType)
    {
        if (!CanBeObject(contentType))
            throw new ArgumentException($"The required type [{contentType}] is not an interface or a subclass of EngineObject!", nameof(contentType));
        m_ContentType = contentType;
    }

    protected static bool CanBeObject(Type contentType) => contentType.IsInterface || contentType.IsSubclassOf(typeof(EngineObject));

    public override bool Validate(object content) => base.Validate(content)
        && (content is EngineObject
            ? content.GetType() == m_ContentType
            : Mismatch(content, $"Required type: {m_ContentType.AssemblyQualifiedName}"));
}
