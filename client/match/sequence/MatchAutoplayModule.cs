using Client.Core;

namespace Client.Match.Sequence;

/// <summary>Off, because matches are played by people. Who wants to see a match play itself switches it on.</summary>
[RegisteredAs<IMatchAutoplayModule>]
public sealed class MatchAutoplayModule(BaseClient client) : BaseModule(client), IMatchAutoplayModule
{
    public override bool IsModuleEnabled => false;

    public bool IsAutoPlayEnabled { get; set; }
}
