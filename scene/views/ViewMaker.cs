using Scene.Objects;

namespace Scene.Views;

internal static class ViewMaker
{
    public static SceneObject Make(ViewNode node, World world, SceneObject? parent, string file, Type? behaviour = null)
    {
        var made = new Dictionary<ViewNode, SceneObject>();
        var created = node.Make(world, parent, made);
        try
        {
            if (behaviour is not null && !created.Components.Any(component => behaviour.IsInstanceOfType(component)))
            {
                created.Add((Component)Activator.CreateInstance(behaviour)!);
                PartBinder.Bind(created, node, behaviour, made, file);
            }

            PartBinder.BindAll(node, made, file);
            created.SetActive(node.IsActive);
            created.Maker = other => Make(node, world, other, file, behaviour);
            return created;
        }
        catch
        {
            // Half a view must not stay on the screen.
            created.Destroy();
            throw;
        }
    }
}
