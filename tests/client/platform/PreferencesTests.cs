using Client.Platform;
using Scene;

namespace Tests.Client.Platform;

public sealed class PreferencesTests
{
    [Fact]
    public async Task A_file_that_another_program_holds_for_a_moment_brings_no_older_value_back()
    {
        var folder = Directory.CreateTempSubdirectory("sixaside-").FullName;
        var saved = Read();
        foreach (var team in new[] { "old", "new" })
        {
            saved.SetString("team", team);
            saved.Save();
        }

        Task<string> next;
        using (new FileStream(Path.Combine(folder, "preferences.json"), FileMode.Open, FileAccess.ReadWrite, FileShare.None))
        {
            next = Task.Run(() => Read().GetString("team"));
            Thread.Sleep(200);
        }

        Assert.Equal("new", await next);
        Directory.Delete(folder, recursive: true);

        Preferences Read() => new(folder, new FailureLog());
    }

    [Fact]
    public async Task What_cannot_be_replaced_for_a_moment_is_replaced_after_it()
    {
        var folder = Directory.CreateTempSubdirectory("sixaside-").FullName;
        var file = Path.Combine(folder, "preferences.json");

        // Not every system lets a program hold a file. A folder in its place is in the way on all of them.
        Directory.CreateDirectory(file);
        var saved = new Preferences(folder, new FailureLog());
        saved.SetString("team", "new");
        var saving = Task.Run(saved.Save, TestContext.Current.CancellationToken);
        Thread.Sleep(200);
        Directory.Delete(file);
        await saving;

        Assert.Equal("new", new Preferences(folder, new FailureLog()).GetString("team"));
        Directory.Delete(folder, recursive: true);
    }
}
