/*
 * Drives the dialogue popup and the alert service frame by frame and checks their events, their
 * children and whether their objects are active. For dialogues, a PanelFixture holds the popup,
 * RunFor lets time pass and Tap plays a click; handlers on the dialogue record what happened. For
 * alerts, a world or window must exist before StartAlertService is called, and a camera before an
 * alert is shown. The alert tests reset the framework's statics at the end, so that the service
 * does not leak into the next test.
 */
using Korvu.Audio;
using Korvu.Game.Audio;
using Korvu.Game.UI.Alerts;
using Quorvell.Events;

namespace Korvu.Game.Tests.UI;

public sealed class DialogueAndAlertTests
{
    [Fact]
    public void Taps_skip_the_lines_of_a_dialogue_and_end_it()
    {
        using var fixture = new PanelFixture(PNL_DialoguePopup.Template);
        var dialogue = fixture.Panels.GetPopup<PNL_DialoguePopup>(Hub_UIPanelIds.DialoguePopup);
        var events = new List<string>();
        TutorialVoices.Register();
        StaticAudioLoadingManager.LoadFTUEAudioData("VO/_Au_FTUEDialogue");
        // Sounds, skips and ends go into one list, so the test checks their order relative to each
        // other and not just their number.
        World.Current.Audio.Played += (sound, _) => events.Add(sound);
        EventManager.Listen<Au_Skip>(() => events.Add("skip"));
        dialogue.OnDialogueFinished += () => events.Add("end");

        dialogue.QueueDialogue(new(LocIDs.Tut_Attack));
        dialogue.QueueDialogue(new(LocIDs.Confirm_Ok));
        // A new line ignores taps for half a second.
        Tap(fixture);
        Assert.Equal(["Tut_Attack"], events);
        RunFor(fixture, 0.5f);
        Tap(fixture);
        RunFor(fixture, 0.5f);
        Tap(fixture);
        // Each accepted tap adds one skip. On the last line the end is reported first and the skip
        // after it; the early tap left no trace.
        Assert.Equal(["Tut_Attack", "skip", "end", "skip"], events);
        RunFor(fixture, 1);
        Assert.False(dialogue.Object.IsActive);
    }

    [Fact]
    public void Hiding_a_dialogue_ends_only_that_dialogue()
    {
        using var fixture = new PanelFixture(PNL_DialoguePopup.Template);
        var dialogue = fixture.Panels.GetPopup<PNL_DialoguePopup>(Hub_UIPanelIds.DialoguePopup);
        var finishedCount = 0;
        dialogue.OnDialogueFinished += () => finishedCount++;

        dialogue.QueueDialogue(new(LocIDs.Confirm_Ok));
        RunFor(fixture, 1);
        fixture.Panels.Hide(dialogue);
        Tap(fixture);
        // Hiding alone has ended the dialogue, and the tap that follows it adds nothing.
        Assert.Equal(1, finishedCount);
        dialogue.QueueDialogue(new(LocIDs.Confirm_Ok));
        RunFor(fixture, 1);
        // A second has passed with the new dialogue open and the count is unchanged, so only the
        // tap below can raise it to 2.
        Assert.Equal(1, finishedCount);
        Tap(fixture);
        Assert.Equal(2, finishedCount);
    }

    [Fact]
    public void A_dialogue_that_waited_for_another_popup_reacts_to_taps()
    {
        using var fixture = new PanelFixture(
            PNL_DialoguePopup.Template, UIPanelReference.Create<UIPanel>("Other", _ => { }));
        var dialogue = fixture.Panels.GetPopup<PNL_DialoguePopup>(Hub_UIPanelIds.DialoguePopup);
        var otherPopup = fixture.Panels.GetPanel((PanelID)"Other");
        var finishedCount = 0;
        // On the first end the other popup is shown before the next dialogue is queued, so the
        // dialogue has to wait its turn. Without the check for 1, each end would queue a further
        // dialogue.
        dialogue.OnDialogueFinished += () =>
        {
            finishedCount++;
            if (finishedCount == 1)
            {
                otherPopup.ShowPopup();
                dialogue.QueueDialogue(new(LocIDs.Confirm_Ok));
            }
        };
        dialogue.QueueDialogue(new(LocIDs.Confirm_Ok));
        RunFor(fixture, 1);
        Tap(fixture);
        RunFor(fixture, 1);
        // The other popup is open now. Closing it below lets the waiting dialogue appear, and the
        // tap must then reach it.
        Assert.False(dialogue.Object.IsActive);
        otherPopup.UI_ClosePopup_Confirm();
        RunFor(fixture, 1);
        Tap(fixture);
        Assert.Equal(2, finishedCount);
    }

    [Fact]
    public void An_alert_needs_a_camera()
    {
        using var world = new World();
        LocalisationSetup.ConnectTextsTo(world);
        var alerts = StartAlertService();
        Assert.Throws<NullReferenceException>(() => alerts.ShowTextAlert("No camera yet"));
        // The service was started although no alert could be shown, so the statics need a reset
        // here too.
        GameFrameworkBootstrapper.ResetStatics();
    }

    [Fact]
    public void Alerts_are_stacked_until_their_time_is_over()
    {
        using var world = new World();
        LocalisationSetup.ConnectTextsTo(world);
        var alerts = StartAlertService();
        new SceneObject("camera").Add<Camera>();

        alerts.ShowTextAlert(LocIDs.EmailSignin_BlankInput);
        world.RunFrame(0.1f);
        alerts.ShowTextAlert("<b>", _duration: 2, _color: Color.Parse("#D93A46"));
        world.RunFrame(0.1f);
        var (first, second) = (alerts.TextAlertSpawnParent.Children[0], alerts.TextAlertSpawnParent.Children[1]);
        // The older alert must lie at least 60 units above the newer one in Y, so the two do not
        // cover each other.
        Assert.True(first.LocalPosition.Y - second.LocalPosition.Y >= 60);
        // The second alert was shown one frame before this loop: 0.1 plus 2.1 seconds exceed its
        // duration of 2, while the first, with the default duration, remains.
        for (var i = 0; i < 21; i++)
            world.RunFrame(0.1f);
        Assert.Equal([first], alerts.TextAlertSpawnParent.Children);
        // Four more seconds bring the first alert to about 6.3 seconds. With no alert left, the
        // service's own object must be inactive.
        for (var i = 0; i < 40; i++)
            world.RunFrame(0.1f);
        Assert.False(alerts.Object.IsActive);
        GameFrameworkBootstrapper.ResetStatics();
    }

    [Fact]
    public void Saves_a_picture_of_three_alerts()
    {
        using var window = new TestWindow();
        var alerts = StartAlertService();
        alerts.ShowTextAlert(LocIDs.EmailSignin_EmailInvalid, _duration: 9, _color: Color.Parse("#FFB0A6"));
        window.Step();
        alerts.ShowTextAlert(LocIDs.Armory_CardCrafting_MassBurnConfirmation, _duration: 9);
        window.Step();
        alerts.ShowTextAlert("Nala <3", _duration: 9);
        window.FinishAnimations();
        window.SaveScreenshot("alerts");
        GameFrameworkBootstrapper.ResetStatics();
    }

    /// <summary>
    /// The extra 0.001 per frame keeps rounding from leaving the sum just short of a limit: 1
    /// second is played as 10 times 0.101, or 1.01.
    /// </summary>
    static void RunFor(PanelFixture fixture, float seconds)
    {
        for (var i = 0; i < 10; i++)
            fixture.RunFrame(seconds / 10 + 0.001f);
    }

    static void Tap(PanelFixture fixture)
    {
        fixture.World.Input.SetPointer(new(100, 100), isPressed: true);
        fixture.RunFrame();
        fixture.World.Input.SetPointer(new(100, 100), isPressed: false);
        fixture.RunFrame();
    }

    static TextAlertService StartAlertService()
    {
        GameFrameworkBootstrapper.ResetStatics();
        var initialization = new ServiceProvider([typeof(TextAlertService)], _includeTestServices: false,
            _injectStaticDependencies: false, new GameSettings { ServicePrefabs = [TextAlertService.Prefab] })
            .InitServicesAsync();
        // The start proceeds while frames run, so the loop plays frames of 0 seconds until it has
        // completed; only then is the service fetched.
        while (!initialization.IsCompleted)
            World.Current.RunFrame(0);
        return Service.Get<TextAlertService>();
    }
}
