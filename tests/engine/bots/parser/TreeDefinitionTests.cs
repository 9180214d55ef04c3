/*
 * Checks the way from a tree written in JSON to the nodes that bots tick. Read turns the text into
 * data, BTreeDataMerger puts referenced trees in place, and BTreeMapper builds the nodes. A
 * definition without sense must make one of these steps throw. BTreeDefinitionCheck works
 * differently: it goes through the raw JSON and returns a list of mistakes instead of stopping at
 * the first.
 */
using Engine.Bots.Contexts;
using Engine.Bots.Parser;
using Engine.Bots.Tasks;
using Newtonsoft.Json;
using Newtonsoft.Json.Linq;
using Tests.Content.Match;

namespace Tests.Engine.Bots.Parser;

public sealed class TreeDefinitionTests
{
    /// <summary>
    /// The smallest task there is; the tests put it into larger definitions as raw text.
    /// </summary>
    private const string Hold = """{ "node": "task" }""";

    [Fact]
    public void A_node_is_ticked_through_its_invokers_contexts_and_conditions_in_the_order_written()
    {
        var tree = BTreeMapper.Parse(Read("""
            { "type": "priority", "children": [ { "node": "task", "type": "run",
                "conditions": [ { "type": "check-ball-proximity-rank", "rank": 1, "compare": "higher-than" }, { "state": "GameOn" } ],
                "contexts": [ { "seconds": 2 } ], "invokers": [ { "actions": ["core:run"] } ],
                "strategies": [ { "type": "move-opponent-ring", "distance": 3 }, { "type": "move-favor-ball" } ] } ] }
            """));

        var nodes = tree.Root.GetAllChildren().ToList();

        // The JSON names conditions first and invokers last, yet the nodes come as invoker,
        // context, conditions, task. The kind decides the order, and the two conditions keep
        // theirs among themselves.
        Assert.Equal([">0>INV0", ">0>CTX0", ">0>C0", ">0>C1", "BotTask"], nodes.Select(node => node.Path));
        // The context was written without a type: seconds alone make it a duration.
        Assert.IsType<DurationContextProvider>(nodes[1]);
        // The strategies come in the order of the file with their distance filled in, and the kind
        // of the task ends the list.
        Assert.Equal(
            "Move On Opponent Ring Gate Keep 3,Move Favor Ball,Run", Assert.IsType<MoveTask>(nodes[^1]).StrategiesStr);
    }

    [Fact]
    public void A_reference_stands_for_the_children_of_the_other_tree()
    {
        // The part brings two children and main has one of its own, which makes three. The
        // composite whose children are null counts as well, so merging has to cope with it.
        var trees = BTreeDataMerger.ConstructTreesData(new()
        {
            ["main"] = Read($$"""{ "children": [ { "node": "sub-tree", "tree": "part" }, {{Hold}} ] }"""),
            ["part"] = Read($$"""{ "type": "priority", "conditions": [{}], "children": [ {{Hold}}, { "children": null } ] }"""),
        });

        Assert.Equal(3, trees["main"].Children.Count);
        // Only the children move over. Main, written without a type, becomes MemoPriority and has
        // no conditions, while the part keeps its own type and condition.
        Assert.Equal((BTreeCompositeType.MemoPriority, 0), (trees["main"].Type, trees["main"].Conditions.Count));
        Assert.Equal((BTreeCompositeType.Priority, 1), (trees["part"].Type, trees["part"].Conditions.Count));
    }

    /// <summary>
    /// The cases fail for different reasons: references that are missing or lead back to their own
    /// tree, required values left out, names that are unknown or not supported, and lists given as
    /// null.
    /// </summary>
    [Theory]
    [InlineData("""{ "children": [ { "node": "sub-tree", "tree": "other" } ] }""", "SubTree 'other' not found")]
    [InlineData("""{ "children": [ { "node": "sub-tree", "tree": "main" } ] }""", "main > main")]
    [InlineData("""{ "type": "priority" }""", "children is required but missing.")]
    [InlineData("""{ "children": [ { "node": "decorator" } ] }""", "Node type 'Decorator' is not supported.")]
    [InlineData("""{ "children": [ { "node": "task", "type": "tap-tackle" } ] }""", "Unknown Task type: TapTackle")]
    [InlineData(
        """{ "children": [ { "node": "task", "strategies": [ { "type": "MoveFavorBall" } ] } ] }""",
        "Unrecognized enum: MoveFavorBall")]
    [InlineData(
        """{ "children": [ { "node": "task", "strategies": [ { "type": "ScorePassLoose" } ] } ] }""",
        "ScorePassLoose not supported")]
    [InlineData(
        """{ "conditions": [ { "type": "check-distance-to-ball", "compare": "lower-than" } ], "children": [] }""",
        "Distance is required")]
    [InlineData("""{ "conditions": [ { "type": "check-is-role" } ], "children": [] }""", "Roles is required for CheckIsRole")]
    [InlineData("""{ "conditions": [ { "type": "check-is-in-area", "areas": null } ], "children": [] }""", "'areas'")]
    [InlineData("""{ "children": [ { "node": "task", "gestures": null } ] }""", "gestures must not be null.")]
    [InlineData("""{ "invokers": [ { "actions": null } ], "children": [] }""", "actions must not be null.")]
    public void A_definition_that_makes_no_sense_is_refused(string definition, string message)
    {
        // Reading, merging and building all happen inside the lambda, and any type of exception
        // will do. What a case really pins down is the part of the message that tells an author
        // what is wrong.
        var error = Assert.ThrowsAny<Exception>(
            () => BTreeMapper.Parse(BTreeDataMerger.ConstructTreesData(new() { ["main"] = Read(definition) })["main"]));

        Assert.Contains(message, error.Message, StringComparison.Ordinal);
    }

    [Fact]
    public void Authors_see_all_mistakes_with_their_places()
    {
        var trees = JObject.Parse("""
            { "keeper": { "type": "priority", "childs": [], "children": [
                { "node": "task", "type": "runs" },
                { "node": "task", "conditions": [ { "type": "check-guarded-level", "level": "hi", "compare": "higher-than" } ] } ] } }
            """);

        var mistakes = BTreeDefinitionCheck.FindMistakes(trees, "trees.json");

        Assert.Collection(
            mistakes,
            m => Assert.Equal("trees.json(2): keeper.children[0]: Unrecognized enum: runs", m),
            m => Assert.StartsWith("trees.json(3): keeper.children[1].conditions[0]: Unrecognized enum: hi", m, StringComparison.Ordinal),
            m => Assert.Equal("trees.json(1): keeper.childs: unknown key \"childs\"", m));
    }

    /// <summary>
    /// The cast demands a composite at the top. A definition without a node key is read as one,
    /// which is why the tests leave the key out there.
    /// </summary>
    private static BTreeCompositeData Read(string definition) =>
        (BTreeCompositeData)JsonConvert.DeserializeObject<BTreeNodeData>(definition)!;
}
