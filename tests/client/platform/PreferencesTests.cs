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
}
