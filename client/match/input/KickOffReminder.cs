using Client.Core;

namespace Client.Match.Input;

/// <summary>Play waits for the user's pass. Whoever does not know that sees the button blink after a moment.</summary>
internal sealed class KickOffReminder(Broadcaster panel)
{
    private const float Patience = 3f;

    private float _waited;

    private bool IsShown => _waited >= Patience;

    public void Update(bool isUsersKickOff, float seconds)
    {
        var wasShown = IsShown;
        _waited = isUsersKickOff ? _waited + seconds : 0f;
        if (IsShown != wasShown)
        {
            var highlight = IsShown ? ButtonHighlightType.Blink : ButtonHighlightType.None;
            panel.Broadcast(new SetInputHighlightEvent(InputButtonType.Pass, highlight));
        }
    }
}
