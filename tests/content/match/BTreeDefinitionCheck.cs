using System.Reflection;
using Engine.Bots.Parser;
using Newtonsoft.Json;
using Newtonsoft.Json.Linq;

namespace Tests.Content.Match;

/// <summary>
/// For those who write trees: finds all mistakes at once and says where they stand. The game stops at the first one, and passes over
/// keys that it does not know.
/// </summary>
internal sealed class BTreeDefinitionCheck
{
    private readonly string _file;
    private readonly List<string> _mistakes = [];

    private BTreeDefinitionCheck(string file) => _file = file;

    /// <param name="trees">Definitions by name, loaded with their line numbers.</param>
    /// <param name="file">The file that the messages name.</param>
    public static List<string> FindMistakes(JObject trees, string file)
    {
        var check = new BTreeDefinitionCheck(file);
        foreach (var tree in trees.PropertyValues())
        {
            check.Check<BTreeNodeData>(tree);
        }

        return check._mistakes;
    }

    private void Check<T>(JToken token)
        where T : class
    {
        if (token is not JObject source)
        {
            Report(token, "an object should stand here");
            return;
        }

        // The lists are checked entry by entry, so that one mistake does not hide the others.
        var shallow = new JObject();
        foreach (var property in source.Properties())
        {
            shallow[property.Name] = property.Value is JArray list && CheckList(property.Name, list) ? new JArray() : property.Value;
        }

        try
        {
            var known = shallow.ToObject<T>()!.GetType().GetProperties()
                .Select(p => p.GetCustomAttribute<JsonPropertyAttribute>()?.PropertyName)
                .ToHashSet();
            foreach (var property in source.Properties().Where(p => !known.Contains(p.Name)))
            {
                Report(property, $"unknown key \"{property.Name}\"");
            }
        }
        catch (Exception e) when (e is JsonException or InvalidOperationException or NotSupportedException)
        {
            Report(source, e.Message);
        }
    }

    private bool CheckList(string key, JArray list)
    {
        Action<JToken>? check = key switch
        {
            "children" => Check<BTreeNodeData>,
            "conditions" => Check<BTreeConditionData>,
            "contexts" => Check<BTreeContextData>,
            "invokers" => Check<BTreeEventInvokeData>,
            "strategies" => Check<BTreeTaskStrategyData>,
            _ => null,
        };
        if (check is not null)
        {
            list.ToList().ForEach(check);
        }

        return check is not null;
    }

    private void Report(JToken token, string message) =>
        _mistakes.Add($"{_file}({((IJsonLineInfo)token).LineNumber}): {token.Path}: {message}");
}
