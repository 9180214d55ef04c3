using System.Collections.Concurrent;
using Microsoft.Data.Sqlite;

namespace Server.Storage;

/// <summary>
/// Runs calls one after another on one thread. Each is a transaction of its own; the file is flushed once for all calls that
/// were waiting, and a call's task completes when its changes are on disk.
/// </summary>
public sealed class CallQueue : IDisposable
{
    private const int LargestBatch = 256;

    private readonly BlockingCollection<IWaitingCall> _waiting = [];
    private readonly Thread _thread;

    public CallQueue(Database database)
    {
        Database = database;
        _thread = new Thread(Work) { Name = "game server calls", IsBackground = true };
        _thread.Start();
    }

    private interface IWaitingCall
    {
        void Run(Database database);

        void Complete(Exception? commitFailure);
    }

    public Database Database { get; }

    /// <summary>Runs <paramref name="call"/>. If it throws, nothing that it changed remains.</summary>
    public Task<T> Run<T>(Func<T> call)
    {
        var waiting = new WaitingCall<T>(call);
        _waiting.Add(waiting);
        return waiting.Task;
    }

    /// <summary>Finishes the calls that wait and closes the file.</summary>
    public void Dispose()
    {
        _waiting.CompleteAdding();
        _thread.Join();
        _waiting.Dispose();
        Database.Dispose();
    }

    private void Work()
    {
        var batch = new List<IWaitingCall>();
        foreach (var first in _waiting.GetConsumingEnumerable())
        {
            batch.Add(first);
            while (batch.Count < LargestBatch && _waiting.TryTake(out var next))
            {
                batch.Add(next);
            }

            var failure = RunBatch(batch);
            foreach (var call in batch)
            {
                call.Complete(failure);
            }

            batch.Clear();
        }
    }

    private SqliteException? RunBatch(List<IWaitingCall> batch)
    {
        try
        {
            Database.Begin();
            foreach (var call in batch)
            {
                call.Run(Database);
            }

            Database.Execute("COMMIT");
            return null;
        }
        catch (SqliteException e)
        {
            Database.RollBack();
            return e;
        }
    }

    private sealed class WaitingCall<T>(Func<T> call) : IWaitingCall
    {
        private readonly TaskCompletionSource<T> _source = new(TaskCreationOptions.RunContinuationsAsynchronously);
        private T _result = default!;
        private Exception? _failure;

        public Task<T> Task => _source.Task;

        public void Run(Database database)
        {
            try
            {
                _result = database.RunWhole(call);
            }
            catch (Exception e)
            {
                _failure = e;
            }
        }

        public void Complete(Exception? commitFailure)
        {
            if ((_failure ?? commitFailure) is { } failure)
            {
                _source.SetException(failure);
            }
            else
            {
                _source.SetResult(_result);
            }
        }
    }
}
