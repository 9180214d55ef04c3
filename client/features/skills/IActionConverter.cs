using Client.Match;

namespace Client.Features.Skills;

public interface IActionConverter
{
    /// <summary>The button that triggers an action.</summary>
    InputButtonType ToButtonType(string actionId);
}
