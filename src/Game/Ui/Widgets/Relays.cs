using System.Collections.Generic;
using System.Globalization;
using Engine;
using Game.App;
using Game.Delivery;
using Game.Foundation;
using Meta.Story;

namespace Game.Ui;

// Small components that content wires between others.

public class BoundTransformEvent : SceneEvent<Transform>;

public class TextureEvent : SceneEvent<Texture>;

/// <summary>Passes on what it is given as a text, within its format if that has a place {0}.</summary>
public class StringDataListenerBehaviour : Component
{
    public string m_Format = "";
    public TextEvent m_OnDataReceived = new();

    public TextEvent onDataReceived => m_OnDataReceived;

    [Operation] public void ReceiveData(string data) => m_OnDataReceived?.Raise(m_Format?.Contains("{0}") == true ? m_Format.Replace("{0}", data) : data);
    [Operation] public void ReceiveData(int data) => ReceiveData(data.ToString(CultureInfo.InvariantCulture));
    [Operation] public void ReceiveData(float data) => ReceiveData(data.ToString(CultureInfo.InvariantCulture));

    public void ReceiveData(object data)
    {
        if (data is not null)
            ReceiveData(data.ToString());
    }
}

/// <summary>Each time it is enabled, shows its objects if all conditions hold, and hides them if not.</summary>
public class ConditionActiveGameObject : Component
{
    public List<ICondition> m_Conditions = [];
    public List<SceneObject> m_Gameobjects = [];

    protected override void OnEnabled()
    {
        var hold = m_Conditions.TrueForAll(condition => condition.IsValid());
        m_Gameobjects.ForEach(thing => thing.Active = hold);
    }
}

/// <summary>Holds events, each with a pause, for whoever runs them.</summary>
public class EventInvoker : Component
{
    public struct EventWithInterval
    {
        public float m_Inteval;
        public SceneEvent m_Event;

        public readonly float Inteval => m_Inteval;

        public readonly void Invoke() => m_Event?.Raise();
    }

    public List<EventWithInterval> m_EventQueue = [];
}

/// <summary>Tells where its object is, as soon as that is there.</summary>
public class ObjectSelfReferenceSetter : Component
{
    public BoundTransformEvent m_OnSetReference = new();

    protected override void OnCreated() => m_OnSetReference?.Raise(Transform);
}

/// <summary>Hides its object as soon as that is there.</summary>
public class hideBtn : Component
{
    public bool isHiding = true;

    protected override void OnCreated()
    {
        if (isHiding)
            SceneObject.Active = false;
    }
}

/// <summary>Writes a text, with its placeholders filled in, on the label of its object.</summary>
public class LetterToText : Component
{
    public IReplaceInfo m_Replacer;
    public LocalizedString m_Text = new();

    protected override void OnStarted() => Get<Text>().Content = m_Replacer.Replace(m_Text);
}

/// <summary>Keeps an image's picture in memory only while it shows.</summary>
public class ImageResoucesLoader : Component
{
    public Image m_Image;
    public string m_SpritePath = "";
    public string resourcesPath = "", fileExtention = "";

    protected override void OnEnabled() => m_Image.Sprite = World.Resources.Load<Sprite>(m_SpritePath.Replace(".png", ""));

    protected override void OnDisabled()
    {
        m_Image.Sprite?.Texture.Unload();
        m_Image.Sprite = null;
    }
}

/// <summary>A factor that content has scaled things by.</summary>
public abstract class ScaleModifier : Component
{
    public float m_Modifier = 0.5f;

    public float InvertModifier => 1 / m_Modifier;
}

public class BuyButtonsModifier : ScaleModifier;

public class PositionsModifier : ScaleModifier;
