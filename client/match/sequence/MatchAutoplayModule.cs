using Client.Core;

namespace Client.Match.Sequence;

/// <summary>Whether the game plays the user's athlete too.</summary>
public interface IMatchAutoplayModule
{
    bool IsAutoPlayEnabled { get; }
}

/// <summary>It never does: matches are played by people.</summary>
[RegisteredAs<IMatchAutoplayModule>]
public sealed class MatchAutoplayModule(BaseClient client) : BaseModule(client), IMatchAutoplayModule
{
    public override bool IsModuleEnabled => false;

    public bool IsAutoPlayEnabled => false;
}
