/*
 * Adds a token unless the reference is null; a JSON null is an object of its own and does get
 * added.
 */
using Newtonsoft.Json.Linq;

namespace Client.Core.Tools;

public static class JArrayExtensions
{
    /// <summary>Whether there was something to add.</summary>
    public static bool TryAdd(this JArray array, JToken? token)
    {
        if (token is not null)
        {
            array.Add(token);
        }

        return token is not null;
    }
}
