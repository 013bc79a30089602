namespace Engine;

/// <summary>Keeps an object and all below it together: nothing else is drawn between its parts.</summary>
public sealed class SortingGroup : DrawGroup;
