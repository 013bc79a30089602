namespace Game.Services.LiveOpsPackage;

/// <summary>A model whose address comes from a builder.</summary>
public class OrvixLiveOpsModel : BaseLiveOpsModel
{
    public IUrlBuilder m_UrlBuilder = new LiveOpsUrlBuilder();
    public IJsonFactory m_JsonFactory = new TestLiveOpsJsonFactory();

    public override string RequestUrl => m_UrlBuilder.GetUrl();
    protected override IJsonFactory Factory => m_JsonFactory;
}
