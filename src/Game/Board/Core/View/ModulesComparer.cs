using System.Collections.Generic;

namespace GameCore;

/// <summary>Equal when they draw the same kind, so that each kind's view runs once.</summary>
public sealed class ModulesComparer : IEqualityComparer<Module>
{
    public bool Equals(Module x, Module y) => ReferenceEquals(x, y) || x != null && y != null && x.Type == y.Type;

    public int GetHashCode(Module module) => module == null ? 0 : module.Type.GetHashCode();
}
