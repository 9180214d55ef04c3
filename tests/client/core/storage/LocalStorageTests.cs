using System.Text;
using Client.Core.Storage;
using static Client.Core.Storage.LocalStorageService;

namespace Tests.Client.Core.Storage;

public sealed class LocalStorageTests : IDisposable
{
    // All as it should be until a text of -1 letters.
    private const string NegativeLength =
        "\0\u0001\0\0\0\u00ff\u00ff\u00ff\u00ff\u0001\0\0\0\0\0\0\0\u0006\u0001\0\0\0\u00ff\u00ff\u00ff\u00ff\u000f";

    private readonly string _folder = Directory.CreateTempSubdirectory("sixaside-").FullName;

    private string General => Path.Combine(_folder, "general.brightvale");

    [Fact]
    public void Entries_come_back_as_records_after_a_restart()
    {
        var client = new BareClient(_folder);
        var storage = client.Services.Get<ILocalStorageService>();
        client.Run(storage.LoadGeneralFile);

        // Both at once: the last one written is the one that stays.
        client.Run(() => Task.WhenAll(
            storage.WriteBinaryFileToStorage("origin", """{ "bar": 1 }""", FileType.General, append: false, binary: true),
            storage.WriteBinaryFileToStorage("origin", """{ "bar": 7 }""", FileType.General, append: false, binary: true)));

        var next = Start();
        Assert.Equal(7, next.GetRecord<global::Client.Core.Records.TestDataRecord>().Bar);
        Assert.Empty(next.Failures.Failures);
    }

    [Theory]
    [InlineData("")]
    [InlineData("no such format")]
    [InlineData("\0\u0001")]
    [InlineData(NegativeLength)]
    public void A_damaged_file_is_set_aside_and_the_game_starts(string content)
    {
        File.WriteAllText(General, content, Encoding.Latin1);

        var client = Start();

        Assert.False(File.Exists(General));
        var aside = Assert.Single(client.Failures.Failures).Owner;
        Assert.Equal(content, File.ReadAllText(aside, Encoding.Latin1));
    }

    [Fact]
    public void What_cannot_be_read_at_the_moment_is_not_replaced_by_what_is_saved_next()
    {
        var client = new BareClient(_folder);
        client.Run(() => client.Services.Get<ILocalStorageService>()
            .WriteBinaryFileToStorage("origin", """{ "bar": 7 }""", FileType.General, append: false, binary: true));

        client = new BareClient(_folder);
        var storage = client.Services.Get<ILocalStorageService>();
        using (new FileStream(General, FileMode.Open, FileAccess.ReadWrite, FileShare.None))
        {
            Assert.ThrowsAny<IOException>(() => client.Run(storage.LoadGeneralFile));
        }

        client.Run(() => Task.WhenAll(
            storage.WriteRecord(client.GetRecord<global::Client.Core.Records.TestDataRecord>()),
            storage.WriteBinaryFileToStorage("push", """{ "bar": 1 }""", FileType.General, append: false, binary: true)));

        var next = Start();
        Assert.Equal(7, next.GetRecord<global::Client.Core.Records.TestDataRecord>().Bar);
        Assert.True(next.Services.Get<ILocalStorageService>().DoesFileExists("push", FileType.General));
    }

    [Fact]
    public void A_record_that_no_longer_fits_costs_only_itself()
    {
        var client = new BareClient(_folder);
        var storage = client.Services.Get<ILocalStorageService>();
        client.Run(() => storage.WriteBinaryFileToStorage("push", """{ "bar": 1 }""", FileType.General, append: false, binary: true));
        const string NoNumber = """{ "bar": "many" }""";
        client.Run(() => storage.WriteBinaryFileToStorage("origin", NoNumber, FileType.General, append: false, binary: true));

        var next = Start();

        Assert.Equal("local record 'origin'", Assert.Single(next.Failures.Failures).Owner);
    }

    [Fact]
    public void Files_of_their_own_are_plain_text_or_readable_by_the_game()
    {
        var client = new BareClient(_folder);
        var storage = client.Services.Get<ILocalStorageService>();

        client.Run(() => storage.WriteBinaryFileToStorage("x.json", "héllo", FileType.Unique, append: false, binary: false));
        client.Run(() => storage.WriteBinaryFileToStorage("y", new string('ü', 200), FileType.Unique, append: false, binary: true));

        Assert.Equal("héllo"u8.ToArray(), File.ReadAllBytes(Path.Combine(_folder, "x.brightvale")));
        string? read = null;
        client.Run(async () => read = await storage.ReadBinaryFileFromStorage("y", FileType.Unique));
        Assert.Equal(new string('ü', 200), read);
    }

    public void Dispose() => Directory.Delete(_folder, recursive: true);

    private BareClient Start()
    {
        var client = new BareClient(_folder);
        var storage = client.Services.Get<ILocalStorageService>();
        client.Run(storage.LoadGeneralFile);
        storage.InitializeLocalStorageRecords();
        return client;
    }
}
