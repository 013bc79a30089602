using Engine;

namespace OvellPlugins.Patterns;

/// <summary>
/// A component of which the game has one, known to others as <typeparamref name="TOut"/>. What was handed out once stays
/// the instance, even after its object is gone.
/// </summary>
public abstract class ConverterSingleton<TIn, TOut> : Component
    where TIn : ConverterSingleton<TIn, TOut>, TOut, new()
    where TOut : class
{
    protected static TOut m_Instance;

    static ConverterSingleton() => World.OnNewWorld(() => m_Instance = null);

    public static TOut Instance
    {
        get
        {
            GetInstance(out var instance);
            return instance;
        }
    }

    protected static bool GetInstance(out TOut instance, bool create_if_not_found = true) =>
        (instance = m_Instance ??= Singletons.Find<TIn>(create_if_not_found)) is not null;
}
