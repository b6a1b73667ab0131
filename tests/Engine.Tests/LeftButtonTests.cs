using Korvu.Engine.Inputs;

namespace Korvu.Engine.Tests;

public class LeftButtonTests
{
    // Each group of letters describes one frame:
    // D: the window reports the button as down.
    // P: the operating system has reported a press since the last frame.
    // H: the operating system reports the button as held.
    // -: none of these.
    // Each digit says whether the button must count as pressed in that frame.
    [Theory]
    [InlineData("a long press", "DPH DH -", "110")]
    [InlineData("a tap within one frame", "P - -", "100")]
    [InlineData("a press that the window reports one frame late", "PH DH - -", "0100")]
    [InlineData("a tap that ends after the window has read the button", "DP - -", "100")]
    [InlineData("a tap that begins after the window has read the button", "PH - -", "010")]
    [InlineData("two taps in a row", "P P - -", "1010")]
    [InlineData("a release and a new tap within one frame", "DPH P - -", "1010")]
    public void Every_press_is_reported_for_one_frame_or_longer(string description, string frames, string expected)
    {
        var button = new LeftButton();
        var actual = frames.Split(' ')
            .Select(frame =>
                button.Update(isDownInWindow: frame.Contains('D'), wasPressedSinceLastFrame: frame.Contains('P'),
                    isDownInSystem: frame.Contains('H')) ? '1' : '0');
        Assert.True(expected == string.Concat(actual), description);
    }
}
