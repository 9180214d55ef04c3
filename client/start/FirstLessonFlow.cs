using Client.Core;
using Client.Core.Flows;
using Client.Match.Sequence;
using Client.Match.Tutorial;
using Client.Platform.Analytics;

namespace Client.Start;

/// <summary>From the first start onto the pitch. A lesson that cannot begin gives way to the game as others play it.</summary>
public sealed class FirstLessonFlow : SequenceFlow
{
    [Neighbour] private readonly ITutorialIdModule _tutorials = null!;

    public FirstLessonFlow(BaseClient client)
        : base(client)
    {
        AddFallback(new TerminateMatchFlow(client));
        AddNext(() => _tutorials.ProcessTags(SourceId.FirstMatch, TagType.Match));
    }
}
