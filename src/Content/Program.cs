using Content;

var commands = new Dictionary<string, Action<string[]>>
{
    ["build"] = _ => PictureBuild.Run(),
    ["look"] = Look.Run,
};

if (args is not [var name, ..] || !commands.TryGetValue(name, out var command))
{
    Console.Error.WriteLine($"Say one of: {string.Join(", ", commands.Keys)}");
    return 2;
}
try
{
    command(args[1..]);
    return 0;
}
catch (Exception e) when (e is ArgumentException or FormatException or IOException)
{
    Console.Error.WriteLine($"{name}: {e.Message}");
    return 1;
}
