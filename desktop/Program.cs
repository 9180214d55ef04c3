using Scene;
using Scene.Time;
using Sixaside.Modes;
using Sixaside.Samples;
using Sixaside.Window;

var line = new CommandLine(args);
if (line.Mode is not ("game" or "gallery" or "scene"))
{
    Console.WriteLine(CommandLine.Help);
    return 1;
}

var world = new World(new SceneClock(() => DateTimeOffset.UtcNow));
world.Failures.Reported += failure => Console.Error.WriteLine($"{failure.Owner}: {failure.Exception.Message}");
await using var game = new PlayMode(world);
using (var window = new GameWindow(line.SmoothEdges))
{
    switch (line.Mode)
    {
        case "gallery" when line.Text("pictures") is { } folder:
            new Gallery(world, line.Words.ElementAtOrDefault(1)).WritePictures(folder);
            break;
        case "gallery":
            new Gallery(world, line.Words.ElementAtOrDefault(1)).Run(window);
            break;
        case "scene":
            StreetMatch.Create(world);
            window.Run(world);
            break;
        default:
            game.Run(window);
            break;
    }
}

if (game.Failure is { } reason)
{
    Console.Error.WriteLine($"The game could not start: {reason.Message}");
    return 1;
}

return 0;
