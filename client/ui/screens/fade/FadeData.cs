using Client.Core.Records;

namespace Client.Ui.Screens.Fade;

public sealed class FadeData : BaseDataRecord
{
    public const string FadeRoot = "FadeRoot";

    public override string GetJSONName() => "fadeModule";
}
