using Client.Core.Records;
using Newtonsoft.Json.Linq;

namespace Client.Core.Storage;

public static class LocalRecords
{
    /// <summary>Keeps a record on this computer. The next start finds it filled again.</summary>
    public static Task WriteRecord(this ILocalStorageService storage, BaseDataRecord record) => storage.WriteBinaryFileToStorage(
        record.GetJSONName(),
        JObject.FromObject(record, NewSoftJsonSerializer.RecordSerializer).ToString(),
        LocalStorageService.FileType.General,
        append: false,
        binary: true);
}
