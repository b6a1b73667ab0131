using Korvu.Game.Developer;
namespace Korvu.Game.Tests;

public class ShippedContentTests
{
    [Fact]
    public void The_content_is_sound() => Assert.Empty(CheckContent.Faults());
}
