using Engine;
using Service;

namespace Content;

/// <summary>The built-in service for stepped worlds: it goes by the world's clock, and each answer arrives in the next frame.</summary>
public static class LocalService
{
    /// <summary>
    /// Gives the world a service of its own, in its folder of saved data: a later world with the same storage finds the same accounts.
    /// </summary>
    /// <param name="settings">What differs from the shipped settings, as in an operator's file.</param>
    public static World WithService(this World world, string settings = "{}") =>
        world.WithService(new GameService(Path.Combine(world.Storage.Folder, "service"), () => world.Time.UtcNow, new ServiceSettings(settings)));

    /// <summary>For several devices that share one.</summary>
    public static World WithService(this World world, GameService service)
    {
        world.Web = new WebTransport(new BuiltInService(() => service)) { IsInStep = true };
        return world;
    }
}
