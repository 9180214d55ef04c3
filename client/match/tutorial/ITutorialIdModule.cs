using Client.Platform.Analytics;

namespace Client.Match.Tutorial;

/// <summary>Knows which lesson is due, by the number of matches that the player has played.</summary>
public interface ITutorialIdModule
{
    bool HasTutorialToPlay(TagType tagType);

    /// <summary>For players without lessons: ends the one that the server may have set up. True when it is to be asked again.</summary>
    Task<bool> ProcessCanceledTags();

    /// <summary>Begins the lesson that is due, if any.</summary>
    /// <param name="source">Where the player comes from, for analytics.</param>
    /// <param name="tagType">The moment that has come.</param>
    Task ProcessTags(SourceId source, TagType tagType);
}
