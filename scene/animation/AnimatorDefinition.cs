/*
 * Holds an animator's parameters, states and transitions and finds a state by its id. Read passes
 * the file's text to AnimatorReader with the clips of the "athlete" model, against which clip
 * names are checked.
 */
using Scene.Assets;

namespace Scene.Animation;

/// <summary>An animator as its file describes it. All animators of that name share it.</summary>
public sealed class AnimatorDefinition : IAsset<AnimatorDefinition>
{
    private readonly Dictionary<string, AnimatorState> _byId;

    public AnimatorDefinition(
        string name,
        IReadOnlyList<AnimatorParameter> parameters,
        IReadOnlyList<AnimatorState> states,
        IReadOnlyList<AnimatorTransition> transitions)
    {
        Name = name;
        Parameters = parameters;
        States = states;
        Transitions = transitions;
        // Throws if two states share an id; AnimatorReader rejects that earlier, with a message
        // that names the id.
        _byId = states.ToDictionary(state => state.Id);
    }

    public static string Folder => "animators";

    public static string Extension => ".xml";

    public string Name { get; }

    public IReadOnlyList<AnimatorParameter> Parameters { get; }

    /// <summary>The first one is where the animator begins.</summary>
    public IReadOnlyList<AnimatorState> States { get; }

    public IReadOnlyList<AnimatorTransition> Transitions { get; }

    public static AnimatorDefinition Read(AssetFile file) =>
        new AnimatorReader(file.Store.Need<ModelClips>("athlete").Clips).Read(file.ShortPath, file.ReadText());

    /// <summary>
    /// Throws for an unknown id. The reader has checked both ends of its transitions, so their ids
    /// are found.
    /// </summary>
    public AnimatorState StateById(string id) => _byId[id];
}
