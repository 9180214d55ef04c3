using System.Text;

namespace Client.Core.Storage;

/// <summary>The client's files, read and written beside the main thread.</summary>
internal sealed class LocalFiles(string folder, TaskScheduler work)
{
    private const string BinaryFilesExtension = ".brightvale";

    // One after another, in the order in which they were asked for: the last text written is the one that stays.
    private Task _last = Task.CompletedTask;

    public bool Exists(string fileName) => File.Exists(PathOf(fileName));

    public Task WriteUniqueBinaryFile(string fileName, string data, bool append, bool binary) => Enqueue(() =>
    {
        var content = binary ? NrbfText.Write(data) : Encoding.UTF8.GetBytes(data);
        if (append)
        {
            SafeFile.Append(PathOf(fileName), content);
        }
        else
        {
            SafeFile.Replace(PathOf(fileName), content);
        }

        return true;
    });

    public Task<string> ReadUniqueBinaryFile(string fileName) => Enqueue(
        () => NrbfText.Read(SafeFile.Read(PathOf(fileName), File.ReadAllBytes)));

    public void Delete(string fileName)
    {
        DeleteNow();

        // Once more behind a write that is still under way.
        Enqueue(() =>
        {
            DeleteNow();
            return true;
        }).Forget();

        // Before the first write there may be no folder either.
        void DeleteNow()
        {
            if (Exists(fileName))
            {
                File.Delete(PathOf(fileName));
            }
        }
    }

    /// <inheritdoc cref="SafeFile.PutAside"/>
    public string PutAside(string fileName) => SafeFile.PutAside(PathOf(fileName));

    private string PathOf(string fileName) => Path.Combine(folder, ReplaceFileExtension(fileName));

    private static string ReplaceFileExtension(string fileName) => Path.ChangeExtension(fileName, BinaryFilesExtension);

    private Task<T> Enqueue<T>(Func<T> next)
    {
        var run = _last.ContinueWith(_ => next(), CancellationToken.None, TaskContinuationOptions.None, work);
        _last = run;
        return run;
    }
}
