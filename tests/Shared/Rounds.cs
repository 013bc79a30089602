namespace Tests;

/// <summary>How often a test repeats what it draws at random. <c>THOROUGH=1 dotnet test</c> takes the long way.</summary>
static class Rounds
{
    public static T Of<T>(T usually, T thoroughly) => Environment.GetEnvironmentVariable("THOROUGH") == "1" ? thoroughly : usually;
}
