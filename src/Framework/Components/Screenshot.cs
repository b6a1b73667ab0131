/*
 * Names a screenshot after the current time, places it in the data folder and leaves the capture
 * to the screen through PendingScreenshot.
 */
using Korvu.Engine.Inputs;
using Korvu.Engine.Storage;

namespace Quorvell;

public sealed class Screenshot : Component
{
    public Key[] keyToHold = [Key.LeftShift, Key.RightShift];
    public Key keyToPress = Key.S;
    public int sizeMultiplier = 1;

    public void CaptureScreenshot()
    {
        // The name is exact to the second, so two captures within one second get the same path.
        var path = Path.Combine(DataFolder.Path, $"Screenshot_{DateTime.Now:yyyyMMdd_HHmmss}.png");
        QVLog.Log("Screenshot saving to: " + path);
        World.Screen.PendingScreenshot = (path, sizeMultiplier);
    }

    protected override void OnEnable() => Enabled = false;

    protected override void Update()
    {
        // One held key from keyToHold is enough; an empty array demands none.
        if (World.Input.WasPressed(keyToPress) && (keyToHold.Length == 0 || keyToHold.Any(World.Input.IsHeld)))
            CaptureScreenshot();
    }
}
