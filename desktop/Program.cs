using Scene;
using Sixaside.Window;

var content = Path.Combine(AppContext.BaseDirectory, "content");
using var window = new GameWindow(smoothEdges: null);
var world = new World();
world.Failures.Reported += failure => Console.Error.WriteLine($"{failure.Owner}: {failure.Exception}");
if (args is ["gallery", ..])
{
    // Views name behaviours of the client, which nobody has asked for yet.
    System.Reflection.Assembly.Load("Client");
    world.Views.Create(args.ElementAtOrDefault(1) ?? "gallery/kit");
    Sixaside.Samples.Portraits.Fill(world);
}
else
{
    Sixaside.Samples.StreetMatch.Create(world);
}

window.Run(world, content);
