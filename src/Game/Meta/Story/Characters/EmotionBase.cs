using System;
using System.Collections;
using System.Collections.Generic;
using Engine;
using Game.Delivery;
using RorirIzido.Extentions.Coroutines;

namespace Meta.Story;

/// <summary>One face of a character, loaded when it is needed. A load that fails ends all the same, without a picture.</summary>
[Stored]
public abstract class EmotionBase
{
    public string Name = "";

    public event Action<EmotionBase> OnLoadingCompleted;

    public virtual Sprite EmotionSprite { get; protected set; }

    public abstract IEnumerator GetAvatarRoutine(Action onComplete);
    public abstract void Unload();

    /// <summary>True when a load has begun; it ends in a later frame.</summary>
    public bool LoadIfNeeded()
    {
        if (EmotionSprite != null)
            return false;
        Coroutines.Play(LoadLater());
        return true;
    }

    /// <summary>Hands on the picture: at once, or when it has been loaded.</summary>
    public void WhenLoaded(Action<Sprite> show)
    {
        if (LoadIfNeeded())
            OnLoadingCompleted += Show;
        else
            show(EmotionSprite);

        void Show(EmotionBase _)
        {
            OnLoadingCompleted -= Show;
            show(EmotionSprite);
        }
    }

    public void InvokeOnLoadingCompleted() => OnLoadingCompleted?.Invoke(this);

    IEnumerator LoadLater()
    {
        yield return null;
        yield return GetAvatarRoutine(InvokeOnLoadingCompleted);
    }
}

/// <summary>A picture that ships with the game.</summary>
public class Emotion : EmotionBase
{
    public string m_EmotionFolderName = "";
    public string m_EmotionFileName = "";

    public override IEnumerator GetAvatarRoutine(Action onComplete)
    {
        EmotionSprite = EmotionSprite.IfAlive() ?? World.Current.Resources.Load<Sprite>($"{m_EmotionFolderName}/{m_EmotionFileName}");
        onComplete();
        yield break;
    }

    public override void Unload() => EmotionSprite = null;
}

/// <summary>A picture that a catalogue knows.</summary>
public class EmotionAddressables : EmotionBase
{
    public ContentReference m_EmotionAsset = new();

    public override Sprite EmotionSprite => m_EmotionAsset.Asset as Sprite;

    public override IEnumerator GetAvatarRoutine(Action onComplete)
    {
        yield return m_EmotionAsset.Load<Sprite>();
        onComplete();
    }

    public override void Unload() => m_EmotionAsset.Release();
}

/// <summary>A picture in a bundle.</summary>
public class EmotionBundle : EmotionBase
{
    public string m_BundleName = "";
    public string m_EmotionName = "";

    public override IEnumerator GetAvatarRoutine(Action onComplete)
    {
        if (EmotionSprite == null)
            yield return AssetBundleManager.GetAssetRoutine<Sprite>(m_BundleName, m_EmotionName, (picture, _) => EmotionSprite = picture);
        onComplete();
    }

    public override void Unload() => EmotionSprite = null;
}

/// <summary>A picture that the record itself holds.</summary>
public class EmotionReference : EmotionBase
{
    public Sprite m_Avatar;

    public override Sprite EmotionSprite => m_Avatar;

    public override IEnumerator GetAvatarRoutine(Action onComplete)
    {
        onComplete();
        yield break;
    }

    public override void Unload() { }
}

public class EmotionsDictionary : Dictionary<string, EmotionBase>;

/// <summary>Another picture in each season.</summary>
public class EmotionWithSkins : EmotionBase
{
    public EmotionBase m_DefaultEmotion;
    public EmotionsDictionary m_EmotionsDictionary = [];

    EmotionBase _currentEmotion;

    public EmotionBase CurrentEmotion => _currentEmotion ?? m_DefaultEmotion;
    public override Sprite EmotionSprite => CurrentEmotion.EmotionSprite;

    public void SetSkin(string skinKey) => _currentEmotion = m_EmotionsDictionary.GetValueOrDefault(skinKey ?? "");
    public override IEnumerator GetAvatarRoutine(Action onComplete) => CurrentEmotion.GetAvatarRoutine(onComplete);
    public override void Unload() => CurrentEmotion.Unload();
}
