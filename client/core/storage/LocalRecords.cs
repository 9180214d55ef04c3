using Client.Core.Records;
using Newtonsoft.Json.Linq;

namespace Client.Core.Storage;

public static class LocalRecords
{
    /// <summary>Keeps a record on this computer. The next start finds it filled again.</summary>
    public static async Task WriteRecord(this ILocalStorageService storage, BaseDataRecord record)
    {
        // Before the text is made: the record may still lack what the file holds of it.
        await storage.LoadLate();
        await storage.WriteBinaryFileToStorage(
            record.GetJSONName(),
            JObject.FromObject(record, NewSoftJsonSerializer.RecordSerializer).ToString(),
            LocalStorageService.FileType.General,
            append: false,
            binary: true);
    }
}
