using System.Collections;
using System.Reflection;
using System.Runtime.CompilerServices;
using Content;
using Engine;
using Game.App;
using Game.Delivery;
using Game.Ui;
using GameCore;
using MatchAudio;
using static Game.App.BaseSceneController;

namespace Game.Tests.App;

public sealed class SceneSwitchTests : IDisposable
{
    static readonly int[] round = [GAME_SCENE_INDEX, META_SCENE_INDEX, ROOM_SELECTION_SCENE_INDEX, META_SCENE_INDEX];

    readonly HeadlessGame game = new() { Save = PreparedSave.AtLevel(5), Size = (320, 180) };

    public void Dispose() => game.Dispose();

    void GoTo(int scene)
    {
        if (scene == GAME_SCENE_INDEX)
            game.World.Find<MetaSceneController>().StartTheGame(scene, null);
        else
            Current.LoadAsync(scene);
        game.WaitForScene(scene);
    }

    [Fact]
    public void Between_two_scenes_only_the_whole_cover_is_seen_and_each_scene_has_its_music()
    {
        game.Start();
        var covers = new List<string>();
        foreach (var scene in round)
        {
            var left = game.World.ActiveScene;
            game.AfterFrame = () =>
            {
                if (game.World.ActiveScene == left || Current is { IsReady: true } && game.World.ActiveScene.Index >= 0)
                    return;
                var cover = game.World.Find<SwitchScenePanel>();
                Assert.Equal(1, cover.Get<CanvasGroup>().Alpha);
                using var picture = Picture.Of(game.World, 320, 180);
                // The table is of light wood; a camera's own ground is dark.
                Assert.All([picture[1, 1], picture[318, 1], picture[1, 178], picture[318, 178]], corner => Assert.True(corner.R > 0.45f, $"{corner}"));
            };
            GoTo(scene);
            game.AfterFrame = null;
            game.Run(1);
            var heard = AudioManager.Music.Music_List.Where(track => track.Value.IsPlaying() && track.Value.audioSource.Volume > 0).Select(track => track.Key);
            Assert.Equal([scene == GAME_SCENE_INDEX ? MusicType.GameFon : MusicType.MetaFon], heard.Where(type => type is MusicType.GameFon or MusicType.MetaFon));
            covers.Add(string.Join(' ', game.World.Find<SwitchScenePanel>(inactiveToo: true).SceneObject.Children[0].Children.Select(thing => thing.Name)));
        }
        Assert.All(covers.Zip(covers.Skip(1)), pair => Assert.NotEqual(pair.First, pair.Second));
    }

    [Fact]
    public void Neighbouring_levels_have_different_tunes()
    {
        game.Start();
        var tunes = new List<string>();
        for (var level = 5; level < 8; level++)
        {
            LevelManager.Data.SetLevel(level);
            GoTo(GAME_SCENE_INDEX);
            Assert.True(AudioManager.Music.GetMusicByType(MusicType.GameFon).IsPlaying());
            tunes.Add(AudioManager.Music.GetMusicByType(MusicType.GameFon).audioSource.Clip.Name);
            GoTo(META_SCENE_INDEX);
        }
        Assert.Distinct(tunes);
    }

    [Fact]
    public void Only_the_first_wish_to_leave_counts_and_the_way_back_is_used_up_once()
    {
        game.Start();
        var home = game.World.Find<MetaSceneController>();
        home.OpenSelectionMenu();
        home.OpenSelectionMenu();
        home.LoadAsync(GAME_SCENE_INDEX);
        game.WaitForScene(ROOM_SELECTION_SCENE_INDEX);
        Assert.Equal((META_SCENE_INDEX, "meta"), (PreviousSceneIndex, PreviousSceneName));

        InvokeBackAction();
        Assert.True(BackActionStackIsEmpty());
        game.WaitForScene(META_SCENE_INDEX);
    }

    [Fact]
    public void Losing_the_focus_or_being_minimised_in_any_frame_disturbs_nothing_also_when_loads_take_their_time()
    {
        game.Launch().World.WorksAtOnce = false;
        game.AfterFrame = () =>
        {
            // A press ends with the focus.
            if (game.World.Input.IsDown())
                return;
            game.World.SetFocus(false);
            game.World.SetPaused(game.World.Time.Frame % 20 == 0);
            game.World.SetPaused(false);
            game.World.SetFocus(true);
            // Stepped frames would use up every time limit before another thread has had its turn.
            if (game.Scene < META_SCENE_INDEX)
                Thread.Sleep(1);
        };
        game.Play(limit: 600);
        foreach (var scene in round)
        {
            Current.LoadAsync(scene);
            game.WaitForScene(scene, limit: 600);
        }
        game.World.Find<NoLevelsWizard>().Presenter.Open();
        game.Run(2);
        Assert.True(game.World.Find<NoLevelsView>().m_Window.IsActive);
    }

    /// <summary>Where nothing is drawn, a camera's own ground is seen: at the edges nothing may change with that.</summary>
    [Fact]
    public void In_the_widest_window_every_scene_and_cover_reaches_the_edges()
    {
        const int width = Stage.Widest / 5, height = 144;
        // Where a wall meets the floor there is a fine one.
        const int joint = 3;
        var (returning, frames) = (game.Save, 0);
        game.Save = null;
        game.AfterFrame = () =>
        {
            if (++frames % 5 != 0)
                return;
            using var one = On(new(1, 0, 1));
            using var other = On(new(0, 1, 0));
            foreach (var x in (int[])[0, width - 1])
            {
                var open = Enumerable.Range(0, height).Count(y => one[x, y].R - other[x, y].R > 0.05f && other[x, y].G - one[x, y].G > 0.05f);
                Assert.True(open <= joint, $"{game.World.ActiveScene}: {open} of {height} pixels at x {x}");
            }
        };
        game.Start().WaitForScene(GAME_START_SCENE_INDEX);
        game.Run(2);
        game.Save = returning;
        game.Start();
        Array.ForEach(round, GoTo);

        Picture On(Color ground)
        {
            game.World.FindAll<Camera>().ForEach(camera => camera.Background = ground);
            return Picture.Of(game.World, width, height);
        }
    }

    [Fact]
    public void The_story_scene_with_nothing_to_tell_leads_home()
    {
        game.Save += StoryScene.Conclusion.Trigger.SetTrigger;
        game.Launch(GAME_START_SCENE_INDEX).WaitForScene(META_SCENE_INDEX);
    }

    [Fact]
    public void A_level_stands_before_a_blurred_picture_of_the_room()
    {
        game.Start();
        game.World.Find<MetaSceneController>().StartTheGame(GAME_SCENE_INDEX, null);
        Picture.Of(game.World, 320, 180).Dispose();
        game.WaitForScene(GAME_SCENE_INDEX);
        var shot = game.World.Resources.Load<EngineObjectStorage>("Data/ObjectStorage").TryGetObject<Texture>("meta-screen", out _);
        Assert.Equal((80, 45), (shot.Width, shot.Height));
    }

    [Fact]
    public void Many_changes_of_scene_leave_no_more_behind_than_the_first_round()
    {
        game.Start();
        var first = CountAfter(rounds: 1);
        var (left, more) = (Remember(), CountAfter(Rounds.Of(3, 50)));
        var grown = more.Where(kind => kind.Value > first.GetValueOrDefault(kind.Key));
        Assert.Empty(grown.Select(kind => $"{kind.Key}: {first.GetValueOrDefault(kind.Key)} -> {kind.Value}"));
        GC.Collect();
        Assert.False(left.IsAlive, "a home scene that was left long ago is still held on to");
    }

    [MethodImpl(MethodImplOptions.NoInlining)]
    WeakReference Remember() => new(game.World.ActiveScene);

    /// <summary>Objects, routines, open bundles, and all that the game's static fields and its lasting components collect.</summary>
    Dictionary<string, int> CountAfter(int rounds)
    {
        for (var i = 0; i < rounds; i++)
            Array.ForEach(round, GoTo);
        game.Run(3);
        var counts = game.World.FindAll<Component>(inactiveToo: true).Where(part => !IsOfCover(part)).CountBy(part => part.GetType().Name).ToDictionary();
        counts["routines"] = game.World.Routines.Count;
        counts["tweens"] = game.World.Tweens.Count;

        const BindingFlags any = BindingFlags.Public | BindingFlags.NonPublic;
        var statics = typeof(AssetBundleManager).Assembly.GetTypes().Where(type => !type.ContainsGenericParameters && !type.Name.Contains('<'))
            .SelectMany(type => type.GetFields(any | BindingFlags.Static)).Select(field => (field, value: field.GetValue(null)));
        var lasting = game.World.Kept.Roots.SelectMany(root => root.Components)
            .SelectMany(part => part.GetType().GetFields(any | BindingFlags.Instance).Select(field => (field, value: field.GetValue(part))));
        foreach (var (field, value) in statics.Concat(lasting))
            counts[$"{field.DeclaringType.Name}.{field.Name}"] = value switch { Delegate listeners => listeners.GetInvocationList().Length, ICollection all => all.Count, _ => 0 };
        return counts;

        // Which of the covers came last is a matter of chance; that there is one is counted.
        static bool IsOfCover(Component part) => part is not SwitchScenePanel && part.SceneObject.Root.Name == "Covers";
    }
}
