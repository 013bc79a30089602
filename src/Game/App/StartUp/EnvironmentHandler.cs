using System;
using DataManagement;
using Engine;
using Meta.Rooms;
using Meta.Story;
using Testing.Extentions;

namespace Game.App;

/// <summary>Shows the first scene's tools to testers, and hides them from everyone else.</summary>
public sealed class EnvironmentHandler(SceneObject _console, Button _skipTutorialButton)
{
    const int LastSkippedLevel = 2, LevelAfterSkip = 5, Fortune = 999999;

    static readonly Guid firstRoom = new("bc8740d7-6a25-44d7-82b1-b7365d622a97"), firstFloor = new("db828324-8c33-4414-beef-50fa2a48f19f");

    public void Handle(bool isTestEnvironment)
    {
        EngineLog.Enabled = true;
        _console.Active = isTestEnvironment || Utils.AttributionDebugIsOn();
        if (_skipTutorialButton == null)
            return;
        _skipTutorialButton.SceneObject.Active = isTestEnvironment && Profile.GameLevel <= LastSkippedLevel;
        _skipTutorialButton.OnClick.Add(SkipTutorial);
    }

    /// <summary>As if the player had been shown in; whoever calls saves the profile and the rooms.</summary>
    public static void MarkOpeningAsSeen()
    {
        foreach (var trigger in TutorialKeys.All)
            Profile.SetTrigger(trigger);
        Progress.SetCurrentTutorialStep(RoomType.Story, true);
        Progress.SetRoomIsStarted(true, RoomType.Story, firstRoom, "room0/room_name0");
    }

    void SkipTutorial()
    {
        _skipTutorialButton.SceneObject.Active = false;
        MarkOpeningAsSeen();
        Profile.SetUserName(Repository.GenerateUserName("Tester"));
        Profile.GameLevel = LevelAfterSkip;
        Progress.AddFurniture(firstRoom, firstFloor, "Пол", 0, "pol", RoomType.Story);
        Wallet.GetCurrency<Currency.Gold>().Earn(Fortune, new() { Reason = "Skip tutorial" });
        Wallet.GetCurrency<Currency.Cristal>().Earn(Fortune, new() { Reason = "Skip tutorial" });
        DataBase.SaveTogether(() =>
        {
            DataManager<Repository>.Save();
            DataManager<FurnitureDataManager>.Save();
            DataManager<CurrencyDataManager>.Save();
        });
        EngineLog.Info("Tutorial skiped!");
    }
}

public static class FrameRateManager
{
    /// <summary>Every computer can afford it.</summary>
    public static void SetOptimalFrameRate()
    {
        EngineLog.Info("Enable 60 FPS for device!");
        World.Current.TargetFrameRate = 60;
    }
}
