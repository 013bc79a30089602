using System;
using System.Collections.Generic;
using System.Linq;
using Engine;

namespace Game.Ui;

/// <summary>Kinds of HUD elements, by their full names.</summary>
[Stored]
public class InterfaceTypeCollection
{
    static readonly Lazy<Dictionary<string, Type>> kinds = new(() => typeof(InterfaceElement).Assembly.GetTypes()
        .Where(type => !type.IsAbstract && type.IsSubclassOf(typeof(InterfaceElement))).ToDictionary(type => type.FullName));

    /// <summary>Where the kinds live that may be chosen.</summary>
    public string m_Namespace = "";
    public List<string> m_Interfaces = [];

    Type[] m_InterfaceTypes = [];
    string[] m_Namespaces = [];

    public bool HasNamespace => !string.IsNullOrEmpty(m_Namespace);

    /// <summary>That of every kind.</summary>
    public string[] Namespaces => m_Namespaces.Length > 0 ? m_Namespaces : m_Namespaces = [.. kinds.Value.Values.Select(kind => kind.Namespace)];

    public static InterfaceTypeCollection Of(params IEnumerable<Type> kinds) => new() { m_Interfaces = [.. kinds.Select(kind => kind.FullName)] };

    /// <summary>Null stands for a name that no kind has.</summary>
    public Type[] GetInterfaces() => [.. m_Interfaces.Select(name => kinds.Value.GetValueOrDefault(name))];

    /// <summary>All kinds of the namespace.</summary>
    public Type[] GetInterfaceTypes() =>
        m_InterfaceTypes.Length > 0 ? m_InterfaceTypes : m_InterfaceTypes = [.. kinds.Value.Values.Where(kind => kind.Namespace == m_Namespace)];

    /// <summary>A kind's name as people say it.</summary>
    public string FormatType(string value) => value.Replace(m_Namespace + ".", "").Replace("InterfacePart", "").Replace("View", "").Replace("Panel", "");
}
