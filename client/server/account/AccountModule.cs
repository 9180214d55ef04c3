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
    /// <param name="tryAgain">The same once more, when the connection was lost on the way.</param>
    /// <returns>What went wrong, if anything did.</returns>
    protected async Task<ErrorData?> Ask(PayloadData call, Action tryAgain)
    {
        ErrorData? error = null;
        var response = await _server.Send(new ServerRequest(call), OnOkAfterRequestFailed);
        _records.SetRecords(response);
        return error = response.Error;

        void OnOkAfterRequestFailed()
        {
            // A server in trouble would say the same again, and its popup would never end.
            if (error != ServerErrors.CannotSave && error != ServerErrors.InternalError)
            {
                tryAgain();
            }
        }
    }

    /// <summary>Shows in the window that something is under way. Also when nobody could read the answer, the player can try once more.</summary>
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
