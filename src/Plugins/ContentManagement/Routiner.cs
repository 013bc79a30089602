using OvellPlugins.Patterns;

namespace OvellPlugins.ContentManagement;

/// <summary>Runs the loads of code that has no scene object of its own, across scene changes.</summary>
class Routiner : BehaviourSingleton<Routiner>;
