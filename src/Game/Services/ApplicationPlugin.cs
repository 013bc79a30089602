using Engine;
using Meta.Rooms;

namespace Game.Services;

/// <summary>A service that the start of the game sets going, once the player's data and the rooms are known.</summary>
public class ApplicationPlugin : Component
{
    protected StoryRoomCollection RoomCollection { get; private set; }

    public void Initialize()
    {
        if (BaseRoomCollection.TryGet<StoryRoomCollection>(out var rooms))
            RoomCollection = rooms;
        EngineLog.Info($"BUILD LOG (plugins): Start to initilize plugin: [{this}];");
        ExactInitialization();
        EngineLog.Info($"BUILD LOG (plugins): Complete to initilize plugin: [{this}];");
    }

    protected virtual void ExactInitialization() { }
}
