using System;

/// <summary>Numbers a kind of component among others; the default is 0. Nothing goes by it while the game runs.</summary>
[AttributeUsage(AttributeTargets.Class)]
public sealed class ScriptOrder(int order) : Attribute
{
    public int order = order;
}
