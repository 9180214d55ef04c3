using Scene.Assets;

namespace Sixaside;

/// <summary>Reads what lies beside a model or a sheet of pictures.</summary>
internal static class ContentFile
{
    public static T Read<T>(string path) =>
        new AssetFile(Path.GetFileNameWithoutExtension(path), path, AssetStore.Shared).ReadJson<T>();
}
