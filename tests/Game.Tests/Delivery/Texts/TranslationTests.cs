using System.Runtime.CompilerServices;
using Engine;
using Game.Delivery;
using OvellPlugins.ContentManagement;
using static Game.Delivery.PlatformLanguage;

namespace Game.Tests.Delivery;

public sealed class TranslationTests : IDisposable
{
    readonly LogLines log = new();
    World world = new();

    public void Dispose() => log.Dispose();

    void Start(string culture, bool isTester = false)
    {
        world = new World { Storage = world.Storage, Device = new ScriptedDevice { Culture = new(culture) } };
        TranslationManager.AlwaysUseDeviceLanguage = !isTester;
        TranslationManager.Initialize();
    }

    Text Label(float width = 400, TextAnchor anchor = TextAnchor.UpperLeft) =>
        world.ActiveScene.Add(new SceneObject("Label", new Rectangle(width, 200))).Add(new Text("", 24, anchor));

    [Theory]
    [InlineData("de-AT", German)]
    [InlineData("ja-JP", Japanese)]
    [InlineData("ko-KR", English)]
    [InlineData("", English)]
    public void The_game_speaks_the_systems_language_where_it_can(string culture, PlatformLanguage spoken)
    {
        Assert.SkipUnless(spoken != Japanese || SystemFonts.Current.CanDraw("あ"), "needs a font with Japanese characters");
        Start(culture);
        Assert.Equal(spoken, TranslationManager.CurrentLanguage);
        Assert.Equal($"{{\"CurrentLanguage\":{(int)spoken}}}", File.ReadAllText(TranslationManager.GetFullPath("runtimeTranslationInfo.json")));
        Assert.Empty(log);
    }

    [Fact]
    public void Only_a_testers_choice_outlasts_a_restart()
    {
        Start("de");
        TranslationManager.SetLanguage(Russian);
        Start("de", isTester: true);
        Assert.Equal(Russian, TranslationManager.CurrentLanguage);
        Start("de");
        Assert.Equal(German, TranslationManager.CurrentLanguage);
    }

    [Fact]
    public void A_language_that_the_machine_cannot_draw_is_not_offered()
    {
        (var fonts, SystemFonts.Current) = (SystemFonts.Current, new());
        try
        {
            Start("ja");
            Assert.Equal(English, TranslationManager.CurrentLanguage);
            Assert.Equal([English, Russian, French, German, Spanish], TranslationManager.AvailableLanguages);
        }
        finally
        {
            SystemFonts.Current = fonts;
        }
    }

    [Fact]
    public void A_broken_list_of_languages_gives_English_and_is_left_alone()
    {
        Directory.CreateDirectory(world.Storage.Folder);
        File.WriteAllText(TranslationManager.ConfigFilePath = TranslationManager.GetFullPath("config.json"), "{ torn");
        TranslationManager.Initialize();
        Assert.Equal([English], TranslationManager.AvailableLanguages);
        Assert.Equal("{ torn", File.ReadAllText(TranslationManager.ConfigFilePath));
        Assert.StartsWith("Error", Assert.Single(log));
    }

    [Fact]
    public void A_label_follows_its_table_the_language_and_its_latest_key()
    {
        Start("en");
        var label = Label().Translate(new("mine", "moves"), 5);
        Assert.Equal("Key moves not found!", label.Content);
        TranslationManager.AddFile("KEY,DE,EN\nmoves,Züge: {0},Moves: {0}\nbroken,{0,{1}", "mine");
        Assert.Equal("Moves: 5", label.Content);

        label.SceneObject.Active = false;
        TranslationManager.SetLanguage(German);
        label.SceneObject.Active = true;
        Assert.Equal("Züge: 5", label.Content);

        label.Translate(new("mine", "broken"), 5);
        Assert.Equal("{0", label.Content);
        TranslationManager.SetLanguage(English);
        Assert.Equal("{1}", label.Content);
    }

    [Fact]
    public void A_text_that_nobody_holds_is_not_kept_for_its_listener()
    {
        [MethodImpl(MethodImplOptions.NoInlining)]
        static WeakReference Listened()
        {
            var text = new LocalizedString("mine", "key");
            text.OnTextUpdated += _ => { };
            return new(text);
        }
        var text = Listened();
        GC.Collect();
        Assert.False(text.IsAlive);
    }

    [Fact]
    public void Later_files_replace_and_add_lines_also_when_read_beside_the_frames()
    {
        var changed = new List<string>();
        TranslationManager.Clear();
        TranslationManager.OnTranslationChanged += changed.Add;
        TranslationManager.AddFile("KEY,EN\na,1\nb,2\na,3", "mine");
        TranslationManager.AddFileAsync("<torn", "other", new XMLParser());
        TranslationManager.AddFileAsync("KEY,EN\nc,4\nb,5", "mine");
        world.StepUntil(() => changed.Count == 2 && log.Count == 2);

        Assert.Equal(["EN", "3", "5", "4"], TranslationManager.GetAllKeys("mine").Select(key => TranslationManager.TranslateRaw(key, "mine")));
        Assert.Equal(["mine"], TranslationManager.Tags);
        Assert.Equal(("mine", "Default"), (new LocalizedString("c").Tag, new LocalizedString("d").Tag));
    }

    [Fact]
    public void Files_that_a_scene_names_become_tables_of_their_own_name()
    {
        static LocalizedFileInfo FileOf(string name, bool isLoadedLater) => new(new DefaultContentLoader(new TextAsset(name, $"KEY,EN\nhi,{name}")), isLoadedLater);
        world.Create("Texts").Add(new TranslationWizard { m_InitilizeOnAwake = true, m_PreloadLocalizations = [FileOf("a", false), FileOf("b", true)] });
        new TranslationLoader { m_ContentLoader = FileOf("c", true) }.Load();
        Assert.All(["a", "b", "c"], (string tag) => Assert.Equal(tag, TranslationManager.TranslateRaw("hi", tag)));
    }

    [Fact]
    public void A_label_can_show_capitals_and_digits_of_one_width_and_keeps_its_own_text()
    {
        var label = Label();
        label.SceneObject.Add(new TextMeshEditor { m_TextMeshHandlers = [new TextCaseHandler { m_Case = TextCaseHandler.Case.Upper }, new NumbersWidthHandler()] });
        float WidthOf(string text)
        {
            label.Content = text;
            return label.Letters.Lines[0].Width;
        }
        Assert.Equal(WidthOf("MOVES 888"), WidthOf("moves 111"), 0.01);
        Assert.Equal("moves 111", label.Content);
    }

    [Fact]
    public void The_three_formats_give_the_same_texts()
    {
        const string csv = "KEY,EN,RU,JA,FR,DE,ES,AR\nhi,\"Say \"\"hi\"\", then\\ngo\",б,あ,é,ü,ñ,ب";
        const string xml = """
            <texts>
              <line key="KEY"><t>EN</t><t>RU</t><t>JA</t><t>FR</t><t>DE</t><t>ES</t><t>AR</t></line>
              <line key="hi"><t>Say "hi", then&#10;go</t><t>б</t><t>あ</t><t>é</t><t>ü</t><t>ñ</t><t>ب</t></line>
            </texts>
            """;
        foreach (var (path, text) in new[] { ("a.csv", csv), ("a.xml", xml), ("a.json", JsonReader.CreateJson(XMLReader.ParseXml(xml))) })
        {
            var table = new Translate(Game.Delivery.Extentions.CreateParserForPath(path).Parse(text), English);
            Assert.Equal(["ب", "Say \"hi\", then\ngo", "é", "ü", "あ", "б", "ñ"], Enum.GetValues<PlatformLanguage>().Select(language => table[language, "hi"]));
        }
    }

    [Fact]
    public void A_merged_table_can_be_read_again()
    {
        var merged = new CSVMerge
        {
            m_CSV0 = new("first", "KEY,EN,RU\nboth,\"\"\"Hi\"\", you\\nthere\",\nold,a,b\n"),
            m_CSV1 = new("second", "KEY,EN,RU\nnew,c,\"d,e\"\nboth,other,Привет\n"),
        }.Merge();
        Assert.Equal(
            [["KEY", "EN", "RU"], ["both", "\"Hi\", you\nthere", "Привет"], ["<ur0>old", "a", "b"], ["<ur1>new", "c", "d,e"], []],
            merged.Split('\n').Select(CSVReader.SplitCsvLine));
    }

    [Fact]
    public void Arabic_begins_on_the_right_with_numbers_and_names_the_right_way_round()
    {
        Assert.SkipUnless(SystemFonts.Current.CanDraw("ب"), "needs a font with Arabic letters");
        Start("ar");
        TranslationManager.AddFile("KEY,AR\nlate,{0} وصلَ في {1} إلى البيت 2 القديم", "mine");
        var label = Label(width: 230).Translate(new("mine", "late"), "Ada", "12:30");
        label.SceneObject.Add(new TextMeshEditor { m_TextMeshHandlers = [new ArabicLineInverter()] });
        Assert.Equal("\u200FAda وصل في 12:30 إلى البيت ٢ القديم", label.Content);
        Assert.Equal(label.Content[5..].Replace("12:30", ""), new ArabicLanguageHandler().Process(label.Content[5..].Replace("12:30", "")));

        float X(string part) => label.CaretAt(label.Content.IndexOf(part, StringComparison.Ordinal)).X;
        Assert.True(X("Ada") < X("da") && X("12") < X("30"), "names and numbers run to the right");
        Assert.True(X("Ada") > X("وصل") && X("وصل") > X("12"), "the line runs to the left");
        Assert.True(label.CaretAt(1).Y > label.CaretAt(label.Content.Length - 1).Y, "the first words stand on the first line");
        Assert.Equal(115, label.Letters.Lines[^1].Left + label.Letters.Lines[^1].Width, 0.1);
        TranslationManager.SetLanguage(English);
        Assert.Equal(-115, label.Letters.Lines[^1].Left, 0.1);
    }

    [Fact]
    public void A_label_gets_the_font_of_the_language_that_is_spoken_when_loading_ends()
    {
        Start("de");
        var fonts = new ResourcesFontAsset();
        foreach (var language in new[] { German, French })
        {
            world.Resources.Add($"{language}", new Font($"{language}", []));
            fonts.m_FontsLoader[language] = new ResourceObjectLoader(typeof(Font)) { m_ResourcesPath = $"{language}" };
        }
        var translator = new TranslatorFont { m_FontAssetLoader = fonts };
        var shown = "";
        translator.m_OnFontChanged.Add(font => shown = font.Name);
        world.Create("Label").Add(translator);
        TranslationManager.SetLanguage(French);
        world.Run(0.2f);
        Assert.Equal("French", shown);
    }
}
