using Newtonsoft.Json;
using Scene;

namespace Sixaside.Figures;

/// <summary>Reads what lies beside a model.</summary>
internal static class FigureFile
{
    public static T Read<T>(string path)
    {
        try
        {
            var settings = new JsonSerializerSettings { MissingMemberHandling = MissingMemberHandling.Error };
            return JsonConvert.DeserializeObject<T>(File.ReadAllText(path), settings) ?? throw new JsonException("The file is empty.");
        }
        catch (JsonException failure)
        {
            throw new ContentException($"models/{Path.GetFileName(path)}", 0, failure.Message, failure);
        }
    }
}
