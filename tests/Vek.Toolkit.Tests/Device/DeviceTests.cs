/*
 * Checks device-dependent helpers: the device id, the touch counter, the shift away from screen
 * cutouts and the tablet test. Inputs are set through the static DeviceInfo and Touches, and a
 * host step lets per-frame code see them. As these values are static, disposal resets the device
 * data and the remembered tablet answer, and the fixture puts the usual user folder back.
 */
using Vek.Core.Geometry;
using Vek.Engine.Device;
using Vek.Engine.Hosting;
using Vek.Engine.Input;
using Vek.Engine.Objects;
using Vek.Engine.Storage;
using Vek.Engine.UI;
using Vek.Testing;
using Vek.Toolkit.Device;
using Vek.Toolkit.Unplaced;

namespace Vek.Toolkit.Tests.Device;

public sealed class DeviceTests : IDisposable
{
    private readonly UserFolderFixture _folder = new();
    private readonly HeadlessHost _host = new();

    public void Dispose()
    {
        _host.Dispose();
        _folder.Dispose();
        DeviceInfo.Reset();
        TabletManager.Reset();
    }

    [Fact]
    public void A_device_without_a_hardware_id_keeps_its_generated_one()
    {
        DeviceInfo.UniqueId = "00000000000000000000000000000000";
        var given = DeviceId.Value;

        UserFolder.Root = UserFolder.Root; // as the next start of the program finds it
        Assert.Equal(given, DeviceId.Value);
        Assert.Matches("^[A-Za-z0-9]{32}$", given);
        Assert.NotEqual(given, DeviceId.GenerateUid());

        // A reported hardware id takes precedence over the generated one, even after that has been
        // handed out.
        DeviceInfo.UniqueId = "5f3a";
        Assert.Equal("5f3a", DeviceId.Value);
    }

    [Fact]
    public void Lifted_fingers_do_not_count()
    {
        for (var finger = 1; finger <= 3; finger++)
            Touches.Press(finger, new Vector2(finger, 0));
        _host.Step();
        Assert.Equal(3, TouchCounter.Count);

        Touches.Release(2);
        _host.Step();
        Assert.Equal(2, TouchCounter.Count);
    }

    [Fact]
    public void An_element_moves_out_of_the_screen_cutout_and_raises_one_event()
    {
        using var log = new LogCapture();
        var canvas = Canvas.Create("UICanvas");
        var element = new SceneObject("element", canvas.Transform).Add<CutoutOffset>();
        _host.Step(5);
        Assert.Empty(log.Lines);

        // The cutout covers the left 80 pixels. Five frames pass, but the single log line shows
        // that the event is raised on the change and not per frame.
        DeviceInfo.Cutouts = [new Rect(0, 0, 80, 300)];
        _host.Step(5);

        Assert.Equal(new Vector2(-80, 0), ((RectTransform)element.Transform).AnchoredPosition);
        Assert.Equal(["x = 80"], log.Lines);
    }

    [Theory]
    [InlineData(1080, 1920, 440, false)]
    [InlineData(1080, 1920, 240, true)]
    public void A_tablet_is_detected_by_its_diagonal(int width, int height, float dotsPerInch, bool isTablet)
    {
        (DeviceInfo.ScreenWidth, DeviceInfo.ScreenHeight, DeviceInfo.DotsPerInch) = (width, height, dotsPerInch);
        // The diagonal is about 2203 pixels: 5.0 inches at 440 dots per inch, 9.2 inches at 240.
        Assert.Equal(isTablet, TabletManager.IsTablet());

        // 1000 dots per inch would make it 2.2 inches, so the tablet row passes only if the first
        // answer is remembered.
        DeviceInfo.DotsPerInch = 1000;
        Assert.Equal(isTablet, TabletManager.IsTablet());
    }
}
