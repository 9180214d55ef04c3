using Client.Core;

namespace Client.Match.Sequence;

/// <summary>Whether the game plays the user's athlete too.</summary>
public interface IMatchAutoplayModule
{
    bool IsAutoPlayEnabled { get; }
}

/// <summary>Off, because matches are played by people. Who wants to see a match play itself switches it on.</summary>
[RegisteredAs<IMatchAutoplayModule>]
public sealed class MatchAutoplayModule(BaseClient client) : BaseModule(client), IMatchAutoplayModule
{
    public override bool IsModuleEnabled => false;

    public bool IsAutoPlayEnabled { get; set; }
}
