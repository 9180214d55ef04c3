namespace Client.Match.Presentation.Buffs;

/// <summary>Shows which athletes are stronger or weaker for a time.</summary>
public interface IBuffModule
{
    Task Setup();
}
