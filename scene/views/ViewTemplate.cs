using Scene.Assets;
using Scene.Objects;

namespace Scene.Views;

/// <summary>A view as its file describes it, read once and made as often as needed.</summary>
public sealed class ViewTemplate : IAsset<ViewTemplate>
{
    private readonly ViewNode _root;
    private readonly string _file;

    private ViewTemplate(string name, string file, ViewNode root) => (Name, _file, _root) = (name, file, root);

    public static string Folder => "views";

    public static string Extension => ".xml";

    public string Name { get; }

    public static ViewTemplate Read(AssetFile file)
    {
        var reader = new ViewReader(file.Store, file.ShortPath);
        var template = new ViewTemplate(file.Name, file.ShortPath, reader.ReadRoot(ViewXml.Parse(file), file.Name));
        PartBinder.Check(template._root, template._file);
        return template;
    }

    /// <summary>Makes the view. Its behaviours have their parts before they wake.</summary>
    /// <param name="world">Where it is made.</param>
    /// <param name="parent">What it belongs to; none for a screen of its own.</param>
    /// <param name="behaviour">A behaviour that the view carries even when its file does not say so.</param>
    public SceneObject Make(World world, SceneObject? parent = null, Type? behaviour = null) =>
        ViewMaker.Make(_root, world, parent, _file, behaviour);
}
