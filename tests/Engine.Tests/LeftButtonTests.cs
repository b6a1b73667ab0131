using Korvu.Engine.Inputs;

namespace Korvu.Engine.Tests;

public class LeftButtonTests
{
    // One letter group per frame: D means that the window found the button down, P that the system saw a press since
    // the last frame, H that it sees the button held.
    [Theory]
    [InlineData("a long press", "DPH DH -", "110")]
    [InlineData("a tap within one frame", "P - -", "100")]
    [InlineData("a press that the window finds a frame late", "PH DH - -", "0100")]
    [InlineData("a tap that ends after the window has looked", "DP - -", "100")]
    [InlineData("a tap that begins after the window has looked", "PH - -", "010")]
    [InlineData("two taps in a row", "P P - -", "1010")]
    [InlineData("a tap after a press, all within one frame", "DPH P - -", "1010")]
    public void CountsEveryPressOnce(string what, string frames, string shown)
    {
        var button = new LeftButton();
        var seen = frames.Split(' ')
            .Select(frame => button.Update(frame.Contains('D'), frame.Contains('P'), frame.Contains('H')) ? '1' : '0');
        Assert.True(shown == string.Concat(seen), what);
    }
}
