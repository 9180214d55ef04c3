namespace Client.Match.Sequence;

/// <summary>Whether the game plays the user's athlete too.</summary>
public interface IMatchAutoplayModule
{
    bool IsAutoPlayEnabled { get; }
}
