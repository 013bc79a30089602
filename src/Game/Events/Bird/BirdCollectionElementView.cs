/*
 * Shows one thing of a collection, with a loading image until its picture comes. SetInfo sets the
 * images afresh, so a view can be filled again. Picture and sparkles may load late, so both
 * callbacks check that the view still exists.
 */
using Engine;
using OvellPlugins.ContentManagement;

namespace Velmora.BirdCollect;

/// <summary>One thing of a collection: a gap until it is found, pale while the box has none of it.</summary>
public sealed class BirdCollectionElementView : Component
{
    public Image m_DefaultImage, m_CollectImage, m_LoadingImage;
    public Text m_CollectAmount;

    /// <summary>Of the sparkles around a new thing.</summary>
    public IContentLoader m_Loader;

    public void SetInfo(string elemName, int count, bool isKnown)
    {
        Name = elemName;
        SceneObject.Active = true;
        m_CollectAmount.Content = count >= 1 ? $"{count}" : "";
        m_DefaultImage.SceneObject.Active = !isKnown;
        m_LoadingImage.SceneObject.Active = isKnown;
        m_CollectImage.SceneObject.Active = false;
        // A known thing with count 0 is shown at half opacity and without a number.
        m_CollectImage.Color = Color.White.WithAlpha(count < 1 ? 0.5f : 1);
        // Asked for last, since a loaded bundle calls ShowPicture at once and the resets above
        // would undo it.
        if (isKnown)
            BirdCollectionBundleManager.GetBundleAsset<Sprite>(elemName, ShowPicture);
    }

    public void AnimationAppearItem() => m_Loader.LoadAsync((content, isLoaded) =>
    {
        if (isLoaded && this != null)
            ((SceneObject)content).Clone(SceneObject).Find<Particles>().Play();
    });

    void ShowPicture(Sprite picture)
    {
        if (this == null)
            return;
        m_CollectImage.Sprite = picture;
        m_CollectImage.SceneObject.Active = true;
        m_LoadingImage.SceneObject.Active = false;
    }
}
