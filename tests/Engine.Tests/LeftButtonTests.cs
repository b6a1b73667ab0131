using Korvu.Engine.Inputs;

namespace Korvu.Engine.Tests;

public class LeftButtonTests
{
    // Each group of letters says what is known about the left mouse button in one frame:
    // D: the window has read that the button is down.
    // P: the operating system has reported a press since the last frame.
    // H: the operating system reports that the button is held.
    // Each digit says whether the button must count as pressed in that frame.
    [Theory]
    [InlineData("a long press", "DPH DH -", "110")]
    [InlineData("a tap within one frame", "P - -", "100")]
    [InlineData("a press that the window finds a frame late", "PH DH - -", "0100")]
    [InlineData("a tap that ends after the window has read the button", "DP - -", "100")]
    [InlineData("a tap that begins after the window has read the button", "PH - -", "010")]
    [InlineData("two taps in a row", "P P - -", "1010")]
    [InlineData("a release and a new tap within one frame", "DPH P - -", "1010")]
    public void Every_press_is_reported_for_one_frame_or_longer(string description, string frames, string expected)
    {
        var button = new LeftButton();
        var actual = frames.Split(' ')
            .Select(frame => button.Update(frame.Contains('D'), frame.Contains('P'), frame.Contains('H')) ? '1' : '0');
        Assert.True(expected == string.Concat(actual), description);
    }
}
