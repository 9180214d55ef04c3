using Scene;
using Scene.Animation;
using Scene.Assets;
using Scene.Objects;
using Scene.Views;
using Scene.Widgets;

namespace Tests.Scene.Views;

public sealed class ShippedViewsTests
{
    /// <summary>Reads, makes and steps every view that ships, and tells of all that is wrong at once.</summary>
    [Fact]
    public void Every_view_that_ships_can_be_made()
    {
        var faults = new List<string>();
        var names = AssetStore.Shared.Names<ViewTemplate>();
        foreach (var name in names)
        {
            var world = new World();
            world.Views.ShowsSamples = true;
            var view = world.Views.Create(name);
            ShowEverything(view);
            world.Step();
            if (view.GetComponentInChildren<Graphic>() is not null && world.Screen.Items.Count == 0)
            {
                faults.Add($"{name}: shows nothing.");
            }

            EnterEveryState(world);
            var unexpected = world.Failures.Failures.Where(failure => !IsForGame(failure));
            faults.AddRange(unexpected.Select(failure => $"{failure.Owner}: {failure.Exception.Message}"));
        }

        Assert.NotEmpty(names);
        Assert.True(faults.Count == 0, string.Join('\n', faults));
    }

    /// <summary>Some behaviours look for the running game when they wake; here there is only the view.</summary>
    private static bool IsForGame(Failure failure) =>
        failure.Exception.Message.EndsWith("without a running game.", StringComparison.Ordinal);

    /// <summary>Many parts wait for their moment.</summary>
    private static void ShowEverything(SceneObject view)
    {
        foreach (var part in view.Descend(includeInactive: true).ToArray())
        {
            part.SetActive(true);
        }
    }

    /// <summary>A state looks for what it moves when it is entered.</summary>
    private static void EnterEveryState(World world)
    {
        foreach (var animator in world.Roots.SelectMany(root => root.GetComponentsInChildren<Animator>(includeInactive: true)).ToArray())
        {
            foreach (var state in animator.Definition?.States ?? [])
            {
                animator.Play(state.Name);
                world.Step();
            }
        }
    }
}
