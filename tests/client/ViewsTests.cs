using Client.Core;
using Scene.Assets;
using Scene.Objects;
using Scene.Views;

namespace Tests.Client;

public sealed class ViewsTests
{
    /// <summary>Binds every view that ships to its module, and takes it away again. It covers a new view on the day it is made.</summary>
    [Fact]
    public void Every_view_finds_its_module_and_leaves_no_listener_behind()
    {
        using var game = new TestClient(transport: new ScriptedTransport((_, _) => null)).UntilStarted();
        var faults = new List<string>();
        foreach (var name in AssetStore.Shared.Names<ViewTemplate>())
        {
            var before = Listeners(game);
            SceneObject? view = null;
            game.Do(() =>
            {
                view = game.World.Views.Create(name);
                foreach (var behaviour in view.GetComponentsInChildren<Component>(includeInactive: true).ToArray())
                {
                    Bind(game, behaviour);
                }
            });
            game.Step(2);
            game.Do(() => view!.Destroy());
            game.Step(2);

            faults.AddRange(game.ExpectAll().Select(failure => $"{name}: {failure.Owner}: {failure.Exception.Message}"));
            faults.AddRange(Listeners(game).Except(before).Select(module => $"{name}: still listens to {module.Key.GetType().Name}"));
        }

        Assert.True(faults.Count == 0, string.Join('\n', faults));
    }

    /// <summary>Whatever file is missing or damaged, its behaviour gets what it needs.</summary>
    [Fact]
    public void Every_behaviour_has_its_parts_in_a_stand_in()
    {
        using var game = new TestClient(transport: new ScriptedTransport((_, _) => null)).UntilStarted();
        var create = game.World.Views.GetType().GetMethods().Single(method => method is { Name: "Create", IsGenericMethod: true });
        var faults = new List<string>();
        foreach (var type in typeof(BaseClient).Assembly.GetTypes()
            .Where(type => type.IsSubclassOf(typeof(Component)) && !type.IsAbstract && type.GetConstructor([]) is not null))
        {
            game.Do(() =>
            {
                try
                {
                    // Some take themselves away when there is nothing to show.
                    var made = (Component?)create.MakeGenericMethod(type).Invoke(game.World.Views, ["no such view", null, null]);
                    made?.SceneObject.Destroy();
                }
                catch (Exception failure)
                {
                    faults.Add($"{type.Name}: {failure.GetBaseException().Message}");
                }
            });
        }

        game.ExpectAll();
        Assert.True(faults.Count == 0, string.Join('\n', faults));
    }

    private static Dictionary<BaseModule, int> Listeners(TestClient game) =>
        game.Root.Modules.Distinct.ToDictionary(module => module, module => module.Broadcaster.ListenerCount);

    private static void Bind(TestClient game, Component component)
    {
        var type = component.GetType();
        while (type is not null && !(type.IsGenericType && type.GetGenericTypeDefinition() == typeof(BaseSceneBehaviour<>)))
        {
            type = type.BaseType;
        }

        if (type is not null)
        {
            // A view may be there before its module.
            var wanted = type.GetGenericArguments()[0];
            if (game.Root.Modules.Distinct.FirstOrDefault(wanted.IsInstanceOfType) is { } module)
            {
                type.GetMethod("Initialize")!.Invoke(component, [module]);
            }
        }
    }
}
