using System.Collections.Concurrent;

namespace Client.Core.Storage;

/// <summary>
/// Files in the player's folder. One is replaced as a whole and only when its successor is safely on the disk, so a program that is killed
/// at any moment leaves the old one or the new one.
/// </summary>
public static class SafeFile
{
    private const string Aside = ".damaged-";
    private const int MostTries = 30;

    private static readonly TimeSpan Pause = TimeSpan.FromSeconds(0.1);

    // Files that were waited for in vain: what can never be replaced stops the game once, not each time something is saved.
    private static readonly ConcurrentDictionary<string, bool> Hopeless = [];

    /// <param name="path">The file.</param>
    /// <param name="content">What it holds from now on.</param>
    /// <param name="former">Where the old one goes, if it is to stay.</param>
    public static void Replace(string path, byte[] content, string? former = null)
    {
        Directory.CreateDirectory(Path.GetDirectoryName(path)!);
        var successor = path + ".new";
        Write(successor, FileMode.Create, content);
        if (former is not null && File.Exists(path))
        {
            Move(path, former);
        }

        Move(successor, path);
    }

    public static void Append(string path, byte[] content)
    {
        Directory.CreateDirectory(Path.GetDirectoryName(path)!);
        Write(path, FileMode.Append, content);
    }

    /// <summary>
    /// Waits for a program that holds the file for a moment, such as one that looks for viruses. A game that went on without it would
    /// bring older values back.
    /// </summary>
    public static T Read<T>(string path, Func<string, T> read)
    {
        for (var tries = 1; ; tries++)
        {
            try
            {
                return read(path);
            }
            catch (IOException) when (tries < MostTries && File.Exists(path))
            {
                Thread.Sleep(Pause);
            }
        }
    }

    /// <summary>
    /// Keeps what the game cannot use, with the time of its last change, so that it can still be looked at: a damaged file, or a folder in
    /// its place. Answers the new path.
    /// </summary>
    public static string PutAside(string path)
    {
        var aside = $"{path}{Aside}{File.GetLastWriteTimeUtc(path):yyyyMMdd-HHmmss}";
        if (Directory.Exists(path))
        {
            Directory.Move(path, aside);
        }
        else
        {
            File.Move(path, aside, overwrite: true);
        }

        return aside;
    }

    public static bool IsAside(string path) => path.Contains(Aside, StringComparison.Ordinal);

    /// <summary>Waits as <see cref="Read{T}"/> does. Some systems refuse to replace a held file as if that were forbidden.</summary>
    private static void Move(string path, string target)
    {
        for (var tries = 1; ; tries++)
        {
            try
            {
                File.Move(path, target, overwrite: true);
                Hopeless.TryRemove(target, out _);
                return;
            }
            catch (Exception failure) when (failure is IOException or UnauthorizedAccessException && !Hopeless.ContainsKey(target))
            {
                if (tries == MostTries)
                {
                    Hopeless[target] = true;
                }

                Thread.Sleep(Pause);
            }
        }
    }

    private static void Write(string path, FileMode mode, byte[] content)
    {
        using var file = new FileStream(path, mode);
        file.Write(content);
        file.Flush(flushToDisk: true);
    }
}
