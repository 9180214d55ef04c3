using System.Text;

namespace Client.Core.Storage;

/// <summary>
/// The client's files. A file is replaced as a whole and only when its successor is safely on the disk, so a program that is killed at
/// any moment leaves the old one or the new one.
/// </summary>
internal sealed class LocalFiles(string folder, TaskScheduler work)
{
    private const string Extension = ".brightvale";

    // One after another, in the order in which they were asked for: the last text written is the one that stays.
    private Task _last = Task.CompletedTask;

    public bool Exists(string fileName) => File.Exists(PathOf(fileName));

    public Task Write(string fileName, string data, bool append, bool binary) => Enqueue(() =>
    {
        var content = binary ? NrbfText.Write(data) : Encoding.UTF8.GetBytes(data);
        Directory.CreateDirectory(folder);
        if (append)
        {
            Save(PathOf(fileName), FileMode.Append, content);
            return true;
        }

        var successor = PathOf(fileName) + ".new";
        Save(successor, FileMode.Create, content);
        File.Move(successor, PathOf(fileName), overwrite: true);
        return true;
    });

    public Task<string> Read(string fileName) => Enqueue(() =>
    {
        using var file = File.OpenRead(PathOf(fileName));
        return NrbfText.Read(file);
    });

    public void Delete(string fileName)
    {
        File.Delete(PathOf(fileName));

        // Once more behind a write that is still under way.
        Enqueue(() =>
        {
            File.Delete(PathOf(fileName));
            return true;
        }).Forget();
    }

    /// <summary>Keeps a damaged file for whoever wants to look at it. Answers its new path.</summary>
    public string SetAside(string fileName, DateTimeOffset now)
    {
        var aside = $"{PathOf(fileName)}.damaged-{now:yyyyMMdd-HHmmss}";
        File.Move(PathOf(fileName), aside, overwrite: true);
        return aside;
    }

    private static void Save(string path, FileMode mode, byte[] content)
    {
        using var file = new FileStream(path, mode);
        file.Write(content);
        file.Flush(flushToDisk: true);
    }

    private string PathOf(string fileName) => Path.Combine(folder, Path.ChangeExtension(fileName, Extension));

    private Task<T> Enqueue<T>(Func<T> next)
    {
        var run = _last.ContinueWith(_ => next(), CancellationToken.None, TaskContinuationOptions.None, work);
        _last = run;
        return run;
    }
}
