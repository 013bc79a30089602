using System;
using System.Linq;

namespace GlobalExtentions.Types;

public static class TypeImplementation
{
    /// <summary>Whether the type is the other one or comes from it. A generic parent is given open: List&lt;&gt;.</summary>
    public static bool InheritsOrImplements(this Type child, Type parent)
    {
        for (var type = child; type is not null && type != typeof(object); type = type.BaseType)
            if (Open(type) == parent || type.GetInterfaces().Any(implemented => Open(implemented) == parent))
                return true;
        return false;
    }

    static Type Open(Type type) => type.IsGenericType ? type.GetGenericTypeDefinition() : type;
}
