/*
 * Runs the content check and expects an empty list of faults.
 */
using Korvu.Game.Developer;

namespace Korvu.Game.Tests;

public class ShippedContentTests
{
    [Fact]
    public void The_shipped_content_has_no_faults() => Assert.Empty(CheckContentCommand.FindFaults());
}
