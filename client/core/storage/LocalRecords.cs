using Client.Core.Records;
using Newtonsoft.Json;

namespace Client.Core.Storage;

public static class LocalRecords
{
    // What says nothing is not worth a line of the file, and is read as nothing too.
    private static readonly JsonSerializerSettings WithoutNulls = new() { NullValueHandling = NullValueHandling.Ignore };

    /// <summary>Keeps a record on this computer. The next start finds it filled again.</summary>
    public static Task WriteRecord(this ILocalStorageService storage, BaseDataRecord record) => storage.WriteBinaryFileToStorage(
        record.GetJSONName(),
        JsonConvert.SerializeObject(record, WithoutNulls),
        LocalStorageService.FileType.General,
        append: false,
        binary: true);
}
