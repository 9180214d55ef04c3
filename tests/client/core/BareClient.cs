using Client.Core;
using Client.Platform;
using Scene;
using Scene.Assets;

namespace Tests.Client.Core;

/// <summary>A root with its services and nothing else, in a world of its own.</summary>
public sealed class BareClient : BaseClient
{
    public BareClient(string? dataFolder = null, AssetStore? content = null, HttpMessageHandler? downloads = null)
        : base(new ClientSettings
        {
            ServerAddress = new Uri("http://127.0.0.1:9/rpc/v1"),
            DataFolder = dataFolder ?? Path.GetTempPath(),
            Content = content ?? AssetStore.Shared,
            BundleAddress = new Uri("https://bundles.example"),
            DownloadHandler = downloads ?? new SocketsHttpHandler(),
            ReportSink = (_, _) => { },
        }) => new World().Create("root").Add(this);

    /// <summary>Steps the world until the task has ended, and passes its failure on.</summary>
    public void Run(Func<Task> start)
    {
        Task task = Task.CompletedTask;
        World.Invoke(() => task = start());
        while (!task.IsCompleted)
        {
            World.Step();
        }

#pragma warning disable VSTHRD002 // It has ended.
        task.GetAwaiter().GetResult();
#pragma warning restore VSTHRD002
    }
}
