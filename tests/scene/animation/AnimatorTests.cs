/*
 * Checks the animator: how it changes states, which clip and time its pose shows, and how tracks
 * and calls act on the scene. Create reads an XML definition and puts the animator on an object
 * with a child and a counter. The tests then set triggers or floats and step the world, 60 steps
 * to a second, so lengths can be counted in steps. Triggers wait for the next step, while a float
 * or a replaced clip shows at once. The last theory checks the reader alone, on files with
 * mistakes.
 */
using Scene;
using Scene.Animation;
using Scene.Objects;

namespace Tests.Scene.Animation;

public sealed class AnimatorTests
{
    /// <summary>
    /// The lengths here are the base of the expected numbers below. Contact is the moment within
    /// the clip that contactAt in a state refers to.
    /// </summary>
    private static readonly Dictionary<string, ClipInfo> Clips = new()
    {
        ["Idle"] = new("Idle", 2f, Loops: true),
        ["Kick"] = new("Kick", 0.6f, Contact: 0.3f),
        ["Volley"] = new("Volley", 0.8f, Contact: 0.4f),
        ["Run"] = new("Run", 0.5f, Loops: true, Speed: 3f),
    };

    private readonly World _world = new();

    [Fact]
    public void A_trigger_leads_to_its_state_and_the_end_leads_on()
    {
        var animator = Create("""
            <animator name="athlete">
              <state name="Idle" clip="Idle"/>
              <state name="Kick" on="Kick" clip="Kick" contactAt="0.1" length="0.5" next="Idle"/>
            </animator>
            """);

        animator.SetTrigger("Kick");
        // The trigger alone changes nothing yet: the first state goes on until the world steps.
        Assert.True(animator.IsIn("Idle"));
        _world.Step();
        Assert.True(animator.IsIn("Kick") && animator.IsInTransition);

        _world.Step(5);
        // Six steps are 0.1 seconds, the contactAt of the state, so the pose must have reached the
        // clip's contact at 0.3 by then.
        Assert.Equal(0.3f, animator.Pose.Time, 4);

        // This makes 29 steps, one short of the 30 that a length of 0.5 takes. The next step leads
        // on to Idle.
        _world.Step(23);
        Assert.True(animator.IsIn("Kick"));
        _world.Step(1);
        Assert.True(animator.IsIn("Idle"));
    }

    [Fact]
    public void A_float_chooses_the_clip_and_its_length_and_replacements_stay()
    {
        var animator = Create("""
            <animator name="athlete">
              <state name="Kick" choose="KickMode">
                <choice value="0" clip="Kick"/>
                <choice value="1" clip="Volley" length="0.4"/>
              </state>
            </animator>
            """);
        // Without a length of its own a choice lasts as long as its clip, 0.6 for Kick. Volley is
        // given 0.4, which takes the place of the clip's 0.8.
        Assert.Equal(("Kick", 0.6f), (animator.Pose.Clip, animator.StateLength));

        animator.SetFloat("KickMode", 1f);
        Assert.Equal(("Volley", 0.4f), (animator.Pose.Clip, animator.StateLength));

        animator.ReplaceClip("Volley", by: "Run");
        Assert.Equal("Run", animator.Pose.Clip);
    }

    [Fact]
    public void A_replacement_keeps_its_own_pace_and_begins_again_in_a_state_that_goes_on()
    {
        var animator = Create("<animator name='athlete'><state name='End' clip='Idle' as='Own End' loops='true'/></animator>");
        // The replacement goes by the name given in as, not by the clip's own. The state then
        // lasts 0.6 like Kick, no longer 2 like Idle.
        animator.ReplaceClip("Own End", by: "Kick");
        Assert.Equal(0.6f, animator.StateLength);

        // 45 steps are 0.75 seconds. The state loops although Kick itself does not, so the pose is
        // 0.75 - 0.6 = 0.15 into its second pass.
        _world.Step(45);
        Assert.Equal(0.15f, animator.Pose.Time, 3);
    }

    [Fact]
    public void Feet_keep_their_rhythm_when_a_run_turns_into_another()
    {
        var animator = Create("""
            <animator name="athlete">
              <state name="Run" choose="Direction" loops="true">
                <choice value="0" clip="Run"/>
                <choice value="90" clip="Idle"/>
              </state>
            </animator>
            """);
        // 15 steps are 0.25 seconds, half of Run. The new clip takes over at the same share of its
        // length, so Idle with its 2 seconds begins at 1. The state stays the same, but the change
        // is still blended.
        _world.Step(15);
        animator.SetFloat("Direction", 90f);

        Assert.Equal(("Idle", 1f), (animator.Pose.Clip, MathF.Round(animator.Pose.Time, 3)));
        Assert.True(animator.IsInTransition);
    }

    [Theory]
    [InlineData(2, "Idle")]
    [InlineData(9, "Kick")]
    public void A_state_begins_with_the_pose_that_is_seen_most(int stepsOfKick, string expected)
    {
        var animator = Create("""
            <animator name="athlete">
              <state name="Idle" clip="Idle"/>
              <state name="Kick" on="Kick" clip="Kick" blend="0.2"/>
              <state name="Volley" on="Volley" clip="Volley" blend="0.2"/>
            </animator>
            """);
        animator.SetTrigger("Kick");
        _world.Step(stepsOfKick);
        animator.SetTrigger("Volley");
        _world.Step();

        // A blend of 0.2 takes 12 steps. After 2 of them Idle still shows more than Kick, after 9
        // Kick does, and that pose is what the blend into Volley starts from.
        Assert.Equal(expected, animator.Blend.Previous.Clip);
    }

    [Fact]
    public void A_run_that_is_asked_for_again_does_not_cut_its_beginning_short()
    {
        var animator = Create("""
            <animator name="athlete">
              <state name="Idle" clip="Idle"/>
              <state name="Run" on="Run" clip="Run" loops="true" blend="0.2"/>
            </animator>
            """);
        animator.SetTrigger("Run");
        _world.Step(3);
        animator.SetTrigger("Run");
        _world.Step();

        // Three steps before the second trigger and one after it make 4 of 12. Had the trigger
        // started the state again, the weight would have fallen back.
        Assert.Equal(4f / 12f, animator.Blend.Weight, 3);
    }

    [Fact]
    public void Tracks_move_properties_and_calls_come_once_a_pass()
    {
        var animator = Create("""
            <animator name="pop">
              <state name="Show" length="0.2" loops="true">
                <track target="card" property="scale" from="0" to="2" ease="linear"/>
                <call at="0.1" operation="Count" value="3"/>
              </state>
            </animator>
            """);
        var counter = animator.SceneObject.GetComponent<Counter>()!;

        // Six steps are 0.1 seconds, half of the pass: the scale is halfway from 0 to 2 and the
        // call has just been made. Twelve steps more reach the same point of the second pass,
        // which adds another 3.
        _world.Step(6);
        Assert.Equal(1f, animator.SceneObject.Find("card")!.Transform.LocalScale.X, 3);
        Assert.Equal(3, counter.Sum);
        _world.Step(12);
        Assert.Equal(6, counter.Sum);
        Assert.Empty(_world.Failures.Failures);
    }

    [Fact]
    public void Tracks_of_one_property_take_turns()
    {
        var animator = Create("""
            <animator name="hop">
              <state name="Hop" length="1">
                <track target="card" property="scale" from="1" to="3" seconds="0.5" ease="linear"/>
                <track target="card" property="scale" to="1" start="0.5" seconds="0.5" ease="linear"/>
              </state>
            </animator>
            """);
        // The second track has no from and goes on from the 3 that the first one reached. At 0.25
        // and 0.75 seconds the scale is therefore 2, once on the way up and once on the way down.
        var card = animator.SceneObject.Find("card")!.Transform;

        _world.Step(15);
        Assert.Equal(2f, card.LocalScale.X, 3);
        _world.Step(30);
        Assert.Equal(2f, card.LocalScale.X, 3);
        _world.Step(15);
        Assert.Equal(1f, card.LocalScale.X, 3);
    }

    /// <summary>
    /// In the first case 0.195 falls between steps 11 and 12, and step 12 also ends the pass, so
    /// the call must not be lost in the wrap: 24 steps make two. In the second, the call shares its
    /// moment with the change to Rest.
    /// </summary>
    [Theory]
    [InlineData("length='0.2' loops='true'", 0.195f, 24, 2)]
    [InlineData("length='1' next='Rest'", 1f, 61, 1)]
    public void A_call_at_the_end_is_made_before_anything_else_begins(string state, float at, int steps, int expected)
    {
        var animator = Create(
            $"""
            <animator name='pop'>
              <state name='Show' {state}><call at='{at}' operation='Count' value='1'/></state>
              <state name='Rest'/>
            </animator>
            """);
        _world.Step(steps);
        Assert.Equal(expected, animator.SceneObject.GetComponent<Counter>()!.Sum);
    }

    [Theory]
    [InlineData("<animator name='a'>\n<state name='Idle' clip='Fly'/></animator>", "a.xml(2): The model has no clip 'Fly'.")]
    [InlineData("<animator name='a'>\n<state name='Idle' sped='2'/></animator>", "a.xml(2): <state> knows no 'sped'.")]
    [InlineData("<animator name='a'>\n<state name='Idle' next='Run'/></animator>", "a.xml(2): There is no state 'Run'.")]
    [InlineData("<animator name='a'>\n<state name='Idle'</animator>", "a.xml(2):")]
    public void A_wrong_file_is_named_with_its_line(string text, string message)
    {
        var failure = Assert.Throws<ContentException>(() => new AnimatorReader(Clips).Read("a.xml", text));
        Assert.StartsWith(message, failure.Message, StringComparison.Ordinal);
    }

    /// <summary>
    /// The child and the counter are there before the definition is set, so that tracks find their
    /// card and calls their Count. Reader and animator get the same clips, since the reader refuses
    /// names that it does not know.
    /// </summary>
    private Animator Create(string text)
    {
        var place = _world.Create("figure");
        place.CreateChild("card");
        place.AddComponent<Counter>();
        var animator = place.AddComponent<Animator>();
        animator.Clips = Clips;
        animator.Definition = new AnimatorReader(Clips).Read("test.xml", text);
        return animator;
    }

    private sealed class Counter : Component
    {
        /// <summary>
        /// A sum shows both how often the call came and which value it brought.
        /// </summary>
        public int Sum { get; private set; }

        /// <summary>
        /// The attribute lets a definition call the method by its name, with the text of value
        /// turned into the integer.
        /// </summary>
        [Operation]
        public void Count(int value) => Sum += value;
    }
}
