/*
 * Fills a camera with three views and looks them up by label. The expected values fit a search
 * that ignores case in a view's own label but does not find an alias written with a capital:
 * "Shot" gives nothing although the first view has it.
 */
using Client.Match.Presentation.Cameras;
using Client.Match.Presentation.Cameras.Views;

namespace Tests.Client.Match.Presentation;

public sealed class ActionViewTests
{
    [Theory]
    [InlineData("CORE:Pass", 1f)]
    [InlineData("lob", 2f)] // The earlier of two.
    [InlineData("Shot", null)] // Aliases are compared as they stand.
    [InlineData("steal", null)]
    [InlineData(" ", null)]
    [InlineData(null, null)]
    public void A_view_is_found_by_its_label_or_an_alias(string? label, float? zoom)
    {
        // "lob" fits the alias of the second view and, case aside, the label of the third; the
        // order of the list decides, so the zoom is 2 and not 3.
        var camera = new CameraData();
        camera.SetActionViewDataDictionary(new ActionViewsDataSO
        {
            AllActionViewsData =
            [
                new("core:pass", ["Shot"], new ActionViewData { ZoomValue = 1f }),
                new("core:lob", ["lob"], new ActionViewData { ZoomValue = 2f }),
                new("Lob", null, new ActionViewData { ZoomValue = 3f }),
            ],
        });

        // A label without a view gives null, which the null in the test data stands for.
        Assert.Equal(zoom, camera.GetActionViewDataFromLabel(label)?.ZoomValue);
    }
}
