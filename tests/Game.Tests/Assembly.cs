global using static Game.Data.PlayerData;

// Worlds share the statics of the process, so tests take turns.
[assembly: CollectionBehavior(DisableTestParallelization = true)]

[assembly: Engine.HoldsContentTypes]
