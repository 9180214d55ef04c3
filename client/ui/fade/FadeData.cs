using Client.Core.Records;

namespace Client.Ui.Fade;

public sealed class FadeData : BaseDataRecord
{
    public const string FadeRoot = "FadeRoot";

    public override string GetJSONName() => "fadeModule";
}
