/*
 * Tests how analytics events get from AnalyticsManager into the files of an AnalyticsFile, and how
 * a TapPattern recognises its taps. Events sent before the manager is initialised wait, and are
 * written to the static Destination while frames run. AnalyticsFile can also be used directly,
 * which is how consent and the limit on old files are tested. ReadEvents turns the lines of the
 * current file into short texts of name and parameters for comparison.
 */
using System.Text.Json;
using Korvu.Engine.Scenes;
using Quorvell.Analytics;

namespace Korvu.Framework.Tests.Analytics;

public sealed class AnalyticsManagerTests : IDisposable
{
    // A TapPattern is the secret sequence of taps that opens the analytics debug menu. Each tap is on the left or the
    // right half of the screen.
    const bool Left = true, Right = false;

    readonly string folder = Directory.CreateTempSubdirectory("korvu-analytics").FullName;
    readonly World world = new();

    /// <summary>
    /// Destination is static, so without the reset later tests would still send their events to a
    /// folder that has been deleted.
    /// </summary>
    public void Dispose()
    {
        world.Dispose();
        AnalyticsManager.Destination = null;
        Directory.Delete(folder, recursive: true);
    }

    [Fact]
    public void Waiting_events_keep_their_order_and_an_invalid_one_does_not_stop_the_others()
    {
        var file = AnalyticsManager.Destination = new AnalyticsFile(folder, hasConsent: () => true);
        // SendAnalyticEvent returns false, because these three events have to wait for the manager.
        Assert.False(AnalyticsManager.SendAnalyticEvent("first", "byte", (byte)200, AnalyticsServices.All));
        Assert.False(AnalyticsManager.SendAnalyticEvent("bare", AnalyticsServices.All));
        Assert.False(AnalyticsManager.SendAnalyticEvent("third",
            new() { ["won"] = true, ["day"] = DayOfWeek.Friday, ["time"] = 0.5f }, AnalyticsServices.All));
        // SendAnalyticEvent ignores events without a name or a service, and returns true.
        Assert.True(AnalyticsManager.SendAnalyticEvent(" ", AnalyticsServices.All));
        Assert.True(AnalyticsManager.SendAnalyticEvent("elsewhere", AnalyticsServices.None));

        var manager = new SceneObject("analytics").Add<AnalyticsManager>();
        Assert.True(manager.Initialise());
        // Initialise only starts the process, and the waiting events are written during these
        // frames.
        for (var frame = 0; frame < 4; frame++)
            world.RunFrame(0.5f);
        Assert.True(AnalyticsManager.InitialisationComplete);
        // The list is exact, so it also shows that the two ignored events were not written. The
        // byte and the float stay JSON numbers, while the boolean and the enum value become the
        // texts "True" and "Friday".
        Assert.Equal(["first {\"byte\":200}", "bare {}", "third {\"won\":\"True\",\"day\":\"Friday\",\"time\":0.5}"],
            ReadEvents(file));

        // SendAnalyticEvent also returns false for an event that it cannot write. Later events are still written.
        Assert.False(AnalyticsManager.SendAnalyticEvent("broken", "ratio", double.NaN, AnalyticsServices.All));
        // The loss of focus is noticed in the next frame. Its event is the last line in the file,
        // after the rejected NaN, which JSON cannot express as a number.
        world.Screen.HasFocus = false;
        world.RunFrame(0.5f);
        Assert.StartsWith("appSessionSuspended {\"sessionLength\":", ReadEvents(file).Last());
    }

    [Fact]
    public void Nothing_is_written_without_the_players_consent()
    {
        var hasConsent = false;
        // The lambda captures the variable, so the same AnalyticsFile sees the later change of
        // hasConsent.
        var file = new AnalyticsFile(Path.Combine(folder, "new"), hasConsent: () => hasConsent);
        file.LogEvent("early", new Dictionary<string, object>());
        // Without consent not even the subfolder "new" is created.
        Assert.Empty(Directory.GetFileSystemEntries(folder));
        hasConsent = true;
        file.LogEvent("late", new Dictionary<string, object>());
        // The early event was dropped rather than kept until consent was given.
        Assert.Equal(["late {}"], ReadEvents(file));
    }

    [Fact]
    public void Only_the_latest_analytics_files_are_kept()
    {
        // Any line is longer than 1 byte, so each event gets its own file. Three events need three
        // files, of which two may stay, and Path refers to the one with "c".
        var file = new AnalyticsFile(folder, hasConsent: () => true, maxBytesPerFile: 1, maxFileCount: 2);
        foreach (var name in (string[])["a", "b", "c"])
            file.LogEvent(name, new Dictionary<string, object>());
        Assert.Equal(["c {}"], ReadEvents(file));
        Assert.Equal(2, Directory.GetFiles(folder).Length);
    }

    [Fact]
    public void A_tap_pattern_is_complete_when_its_last_tap_was_held_for_three_seconds()
    {
        var pattern = new TapPattern(Left, Right);
        Assert.False(pattern.Update(touchBegan: true, isTouching: true, isOnLeft: true, now: 10));
        Assert.False(pattern.Update(touchBegan: true, isTouching: true, isOnLeft: false, now: 10.4));
        // The last tap began at 10.4, so it has been held for 2.6 seconds here and for 3.1 at
        // 13.5.
        Assert.False(pattern.Update(touchBegan: false, isTouching: true, isOnLeft: false, now: 13));
        Assert.True(pattern.Update(touchBegan: false, isTouching: true, isOnLeft: false, now: 13.5));
    }

    [Fact]
    public void A_tap_pattern_fails_if_the_next_tap_starts_too_late()
    {
        var pattern = new TapPattern(Left, Right);
        Assert.False(pattern.Update(touchBegan: true, isTouching: true, isOnLeft: true, now: 20));
        Assert.False(pattern.Update(touchBegan: false, isTouching: false, isOnLeft: true, now: 20.6));
        // This tap starts 0.7 seconds after the first one, where 0.4 was early enough in the test
        // above. Holding it until 30 cannot make up for that.
        Assert.False(pattern.Update(touchBegan: true, isTouching: true, isOnLeft: false, now: 20.7));
        Assert.False(pattern.Update(touchBegan: false, isTouching: true, isOnLeft: false, now: 30));
    }

    // Skips the lines with the user's properties, which have no "name" field.
    static IEnumerable<string> ReadEvents(AnalyticsFile file) => File.ReadLines(file.Path)
        .Select(line => JsonDocument.Parse(line).RootElement)
        .Where(entry => entry.TryGetProperty("name", out _))
        .Select(entry => $"{entry.GetProperty("name")} {entry.GetProperty("parameters").GetRawText()}")
        .ToList();
}
