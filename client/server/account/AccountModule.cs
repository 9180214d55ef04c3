using Client.Core;
using Client.Core.Records;
using Client.Ui.Screens;

namespace Client.Server.Account;

/// <summary>A part of the account with a window of its own.</summary>
public abstract class AccountModule<TData>(BaseClient client) : ScreenModule<TData>(client)
    where TData : BaseDataRecord
{
    [Neighbour] private readonly IServerModule _server = null!;
    [Neighbour] private readonly IDataRecordsServiceSetter _records = null!;

    /// <param name="call">What the window wants of the server.</param>
    /// <param name="onConnectionLost">For the button of the popup that says so.</param>
    /// <returns>What went wrong, if anything did.</returns>
    protected async Task<ErrorData?> Ask(PayloadData call, Action onConnectionLost)
    {
        var response = await _server.Send(new ServerRequest(call), onConnectionLost);
        _records.SetRecords(response);
        return response.Error;
    }

    /// <summary>Shows in the window that something is under way. Also after an unreadable answer, the player can try once more.</summary>
    protected static async Task WhileLoading(IAccountWindow? popup, Func<Task> work)
    {
        popup?.SetLoading();
        try
        {
            await work();
        }
        finally
        {
            popup?.SetNotLoading();
        }
    }
}
