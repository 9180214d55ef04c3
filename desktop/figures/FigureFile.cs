using Scene.Assets;

namespace Sixaside.Figures;

/// <summary>Reads what lies beside a model.</summary>
internal static class FigureFile
{
    public static T Read<T>(string path) =>
        new AssetFile(Path.GetFileNameWithoutExtension(path), path, AssetStore.Shared).ReadJson<T>();
}
