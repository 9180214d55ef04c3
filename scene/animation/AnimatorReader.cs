/*
 * Turns an animator's XML text into an AnimatorDefinition and throws at the first thing it cannot
 * accept. Read goes through the root's children in file order, while ReadState and ReadTransition
 * add parameters to a shared table as they meet them. Ids are checked only after the loop, so a
 * state may lead to one further down. File order carries meaning: Animator begins in the first
 * state and takes the first transition that fits.
 */
using Scene.Views;

namespace Scene.Animation;

/// <summary>
/// Reads an animator's file:
/// <code>
/// &lt;animator name="popup"&gt;
///   &lt;state name="Hidden"/&gt;
///   &lt;state name="Show" on="Show" length="0.28" next="Shown"&gt;
///     &lt;track property="scale" from="0.8" to="1" ease="back"/&gt;
///     &lt;call at="0.1" operation="PlaySound" value="swish"/&gt;
///   &lt;/state&gt;
///   &lt;state name="Shown"/&gt;
/// &lt;/animator&gt;
/// </code>
/// A state's "on" names the trigger that leads there from anywhere, "next" where it goes when it is over, and "as" its clip for whoever
/// brings another one; without it, the state's name does. Triggers and flags declare themselves by being used; floats are those that choose
/// a clip.
/// </summary>
public sealed class AnimatorReader(IReadOnlyDictionary<string, ClipInfo> clips)
{
    /// <summary>
    /// Used when an element has no 'blend'. Animator counts it down in the same seconds as its
    /// states.
    /// </summary>
    private const float DefaultBlend = 0.08f;

    public AnimatorDefinition Read(string file, string text)
    {
        var root = ContentElement.Parse(file, text);
        if (root.Name != "animator")
        {
            throw root.Fail($"Expected <animator>, found <{root.Name}>.");
        }

        var name = root.Need("name");
        root.Close();
        // Ordinal like Animator's own table of values, so names that differ only in case are two
        // parameters.
        var parameters = new Dictionary<string, AnimatorParameter>(StringComparer.Ordinal);
        var states = new List<AnimatorState>();
        // Each transition keeps its element, so that an unknown id found after the loop is
        // reported at the place that names it.
        var transitions = new List<(ContentElement Place, AnimatorTransition Transition)>();
        foreach (var child in root.Children)
        {
            switch (child.Name)
            {
                case "trigger" or "bool" or "float":
                    Declare(child, parameters, child.Need("name"), KindOf(child.Name), child.Number("value", 0f));
                    child.Close();
                    break;
                case "state":
                    states.Add(ReadState(child, parameters, transitions));
                    break;
                case "transition":
                    transitions.Add((child, ReadTransition(child, parameters)));
                    break;
                default:
                    throw child.Fail($"An animator has no <{child.Name}>.");
            }
        }

        if (states.Count == 0)
        {
            throw root.Fail("An animator needs at least one state.");
        }

        // An id falls back to the state's name, so two states may share a name only if an 'id'
        // tells them apart.
        if (states.GroupBy(state => state.Id).FirstOrDefault(group => group.Count() > 1) is { } twice)
        {
            throw root.Fail($"Two states are called '{twice.Key}': give one of them an 'id'.");
        }

        // A null From stands for any state and has nothing to look up.
        foreach (var (place, transition) in transitions)
        {
            foreach (var id in new[] { transition.From, transition.To })
            {
                if (id is not null && states.TrueForAll(state => state.Id != id))
                {
                    throw place.Fail($"There is no state '{id}'.");
                }
            }
        }

        return new AnimatorDefinition(name, [.. parameters.Values], states, [.. transitions.Select(pair => pair.Transition)]);
    }

    /// <summary>
    /// The last arm is reached only by "float", as the caller's case lets just three element names
    /// through.
    /// </summary>
    private static AnimatorParameterType KindOf(string element) => element switch
    {
        "trigger" => AnimatorParameterType.Trigger,
        "bool" => AnimatorParameterType.Bool,
        _ => AnimatorParameterType.Float,
    };

    /// <summary>
    /// The first mention of a name settles its type and default; later ones only check the type. An
    /// element that gives a float the value 1 must therefore stand before the first state that
    /// chooses by it, since that state would declare it with 0.
    /// </summary>
    private static void Declare(
        ContentElement place,
        Dictionary<string, AnimatorParameter> parameters,
        string name,
        AnimatorParameterType type,
        float value = 0f)
    {
        if (!parameters.TryGetValue(name, out var known))
        {
            parameters.Add(name, new AnimatorParameter(name, type, value));
        }
        else if (known.Type != type)
        {
            throw place.Fail($"'{name}' is a {known.Type} and cannot also be a {type}.");
        }
    }

    private static AnimatorTransition ReadTransition(ContentElement place, Dictionary<string, AnimatorParameter> parameters)
    {
        var from = place.Need("from");
        // "*" becomes null, which Animator matches against whatever state is current.
        var transition = Transition(place, parameters, from == "*" ? null : from, place.Need("to"), place.Text("on"), atEnd: false);
        place.Close();
        return transition;
    }

    /// <summary>
    /// Serves transition elements as well as the 'on' and 'next' of a state. 'when' and 'blend' are
    /// read from the given element, so a state with both 'on' and 'next' gives the two transitions
    /// the same condition and blend.
    /// </summary>
    private static AnimatorTransition Transition(
        ContentElement place,
        Dictionary<string, AnimatorParameter> parameters,
        string? from,
        string to,
        string? trigger,
        bool atEnd)
    {
        if (trigger is not null)
        {
            Declare(place, parameters, trigger, AnimatorParameterType.Trigger);
        }

        var flag = place.Text("when");
        // "!Run" gives the flag "Run" with the value false, "Run" gives it with true. Without
        // 'when' the flag stays null and the value is not looked at.
        var flagValue = flag?.StartsWith('!') != true;
        flag = flag?.TrimStart('!');
        if (flag is not null)
        {
            Declare(place, parameters, flag, AnimatorParameterType.Bool);
        }

        return new AnimatorTransition(from, to, trigger, flag, flagValue, atEnd, place.Number("blend", DefaultBlend));
    }

    private static PropertyTrack ReadTrack(ContentElement place, float length)
    {
        var start = place.Number("start", 0f);
        // Without 'seconds' a track fills the rest of the state: a length of 0.28 and a start of
        // 0.1 leave 0.18. A start behind the end leaves 0, not a negative time. 'from' may be
        // missing and then stays null, but 'to' is required.
        var track = new PropertyTrack(
            place.Text("target", string.Empty),
            place.Need("property"),
            start,
            place.Number("seconds", Math.Max(length - start, 0f)),
            place.Choice("ease", Ease.Out),
            place.Number("from"),
            place.Number("to") ?? throw place.Fail("A track needs 'to'."));
        place.Close();
        return track;
    }

    private static TimedCall ReadCall(ContentElement place)
    {
        var call = new TimedCall(
            place.Number("at", 0f),
            place.Need("operation"),
            place.Text("target", string.Empty),
            place.Text("value", string.Empty),
            Lengths.Read(place, "choices"));
        place.Close();
        return call;
    }

    /// <summary>
    /// Returns the state alone; the parameters it uses and the transitions it implies go into the
    /// caller's collections.
    /// </summary>
    private AnimatorState ReadState(
        ContentElement place,
        Dictionary<string, AnimatorParameter> parameters,
        List<(ContentElement Place, AnimatorTransition Transition)> transitions)
    {
        var name = place.Need("name");
        var id = place.Text("id", name);
        var clip = ClipOf(place, place.Text("clip"));
        var choice = place.Text("choose");
        if (choice is not null)
        {
            Declare(place, parameters, choice, AnimatorParameterType.Float);
        }

        var length = place.Number("length");
        var choices = new List<AnimatorChoice>();
        var tracks = new List<PropertyTrack>();
        var calls = new List<TimedCall>();
        foreach (var child in place.Children)
        {
            switch (child.Name)
            {
                case "choice":
                    // ClipOf gives null only for a null name, and here a name is required.
                    var chosen = ClipOf(child, child.Need("clip"))!;
                    var flag = child.Text("when");
                    if (flag is not null)
                    {
                        Declare(child, parameters, flag, AnimatorParameterType.Bool);
                    }

                    // With 'choose' on the state, Animator picks by the nearest value and ignores
                    // the flag; without it, the flag decides and the value is ignored.
                    choices.Add(new AnimatorChoice(
                        child.Number("value", 0f), chosen.Name, child.Number("length"), child.Number("contactAt"), flag));
                    child.Close();
                    break;
                case "track":
                    // The length that Longest works out is not known yet, as it depends on the
                    // tracks. In a state with neither 'length' nor clip, a track without 'seconds'
                    // thus lasts 0.
                    tracks.Add(ReadTrack(child, length ?? clip?.Seconds ?? 0f));
                    break;
                case "call":
                    calls.Add(ReadCall(child));
                    break;
                default:
                    throw child.Fail($"A state has no <{child.Name}>.");
            }
        }

        if (choice is not null && choices.Count == 0)
        {
            throw place.Fail($"'{choice}' has nothing to choose from.");
        }

        // An explicit length wins over the clip's, and that over the end of the last track or
        // call: a track from 0.1 for 0.3 seconds and a call at 0.5 give 0.5. Looping and following
        // the ground also come from the clip unless the element says otherwise. Calls are sorted
        // by time, and those of the same moment keep their file order.
        var state = new AnimatorState
        {
            Name = name,
            Id = id,
            Length = length ?? clip?.Seconds ?? Longest(tracks, calls),
            Loops = place.Flag("loops", clip?.Loops == true),
            Clip = clip?.Name,
            ClipName = place.Text("as", name),
            ContactAt = place.Number("contactAt"),
            BlendOut = place.Number("blendOut", 0f),
            FollowsGround = place.Flag("followsGround", clip?.Speed > 0f),
            ChoiceParameter = choice,
            Choices = choices,
            Tracks = tracks,
            Calls = [.. calls.OrderBy(call => call.At)],
        };

        // With no From, the trigger leads here from any state, this one included; Animator lets a
        // looping state that is entered again run on.
        if (place.Text("on") is { } trigger)
        {
            transitions.Add((place, Transition(place, parameters, null, id, trigger, atEnd: false)));
        }

        // Animator looks for transitions at the end only in states that do not loop, so a looping
        // state does not follow its 'next'.
        if (place.Text("next") is { } next)
        {
            transitions.Add((place, Transition(place, parameters, id, next, null, atEnd: true)));
        }

        place.Close();
        return state;
    }

    /// <summary>
    /// Max throws on an empty list of numbers, hence the 0 for each list without entries.
    /// </summary>
    private static float Longest(List<PropertyTrack> tracks, List<TimedCall> calls) =>
        Math.Max(
            tracks.Count == 0 ? 0f : tracks.Max(track => track.Start + track.Seconds),
            calls.Count == 0 ? 0f : calls.Max(call => call.At));

    /// <summary>
    /// An unknown clip fails while the file is read, not when the state is first played.
    /// </summary>
    private ClipInfo? ClipOf(ContentElement place, string? name)
    {
        if (name is null)
        {
            return null;
        }

        return clips.TryGetValue(name, out var clip) ? clip : throw place.Fail($"The model has no clip '{name}'.");
    }
}
