using Client.Core;
using Client.Features.Collection;
using Client.Features.Lobby;
using Client.Match;
using Client.Ui.Screens;

namespace Client.Features.LineUp;

public sealed class OpenLineUpFlow(BaseClient client)
    : FromLobbyFlow(client, "lineup", client.Modules.Get<ILineUpModule>().LoadScene);

public sealed class CloseLineUpFlow(BaseClient client)
    : ToLobbyFlow(client, "lineup", client.Modules.Get<ILineUpModule>().CloseScene);

/// <summary>To read about somebody who plays at a place or could. The way back leads to the same choice.</summary>
public sealed class OpenBallerScreenFromLineUpFlow : ToBallerScreenFlow
{
    [Neighbour] private readonly ILineUpModule _lineUp = null!;

    public OpenBallerScreenFromLineUpFlow(BaseClient client, string ballerTemplateId, AthleteRoleType roleType, int roleIndex)
        : base(
            client,
            "lineup",
            ballerTemplateId,
            new CloseBallerScreenToLineUpFlow(client, ballerTemplateId, roleType, roleIndex),
            showAssignButton: false) =>
        AddNext(_lineUp.CloseScene);
}

public sealed class CloseBallerScreenToLineUpFlow : ScreenFlow
{
    [Neighbour] private readonly ILineUpModule _lineUp = null!;
    [Neighbour] private readonly IBallersCollectionModule _collection = null!;

    public CloseBallerScreenToLineUpFlow(BaseClient client, string ballerTemplateId, AthleteRoleType roleType, int roleIndex)
        : base(client, "baller_screen", "lineup")
    {
        AddNeeded(_lineUp.LoadScene);
        AddNext(_collection.CloseBallerScreen);
        AddNext(() => _lineUp.ShowReplacePopup(roleType, roleIndex, ballerTemplateId));
    }
}
