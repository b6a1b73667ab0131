/*
 * Checks the dialogue popup and the text alerts by advancing time by hand and comparing what they
 * report or show. The dialogue tests build a PanelScreen, queue lines and alternate StepFor with
 * Tap, because a fresh line does not react to a tap at once. The alert tests create a world or a
 * window first and then call StartAlertService, which runs frames on World.Current. They finish
 * with ResetStatics, as the service framework keeps static state that would outlive a test.
 */
using Korvu.Audio;
using Korvu.Game.Audio;
using Korvu.Game.UI.Alerts;
using Quorvell.Events;

namespace Korvu.Game.Tests.UI;

public sealed class AlertTests
{
    [Fact]
    public void Taps_lead_through_a_dialogue_and_the_last_one_ends_it()
    {
        using var screen = new PanelScreen(PanelScreen.CreateSettings(PNL_DialoguePopup.Template));
        var dialogue = screen.Panels.GetPopup<PNL_DialoguePopup>(Hub_UIPanelIds.DialoguePopup);
        var events = new List<string>();
        TutorialVoices.Register();
        StaticAudioLoadingManager.LoadFTUEAudioData("VO/_Au_FTUEDialogue");
        World.Current.Audio.Played += (sound, _) => events.Add(sound);
        EventManager.Listen<Au_Skip>(() => events.Add("skip"));
        dialogue.OnDialogueFinished += () => events.Add("end");

        dialogue.QueueDialogue(new(LocIDs.Tut_Attack));
        dialogue.QueueDialogue(new(LocIDs.Confirm_Ok));
        // A new line ignores taps for half a second.
        Tap(screen);
        Assert.Equal(["Tut_Attack"], events);
        StepFor(screen, 0.5f);
        Tap(screen);
        StepFor(screen, 0.5f);
        Tap(screen);
        // The second line adds no sound of its own to the list. The tap that closes it reports the
        // end before the skip, which explains the order of the last two entries.
        Assert.Equal(["Tut_Attack", "skip", "end", "skip"], events);
        StepFor(screen, 1);
        Assert.False(dialogue.Object.IsActive);
    }

    [Fact]
    public void Hiding_a_dialogue_ends_it_but_not_the_next_one()
    {
        using var screen = new PanelScreen(PanelScreen.CreateSettings(PNL_DialoguePopup.Template));
        var dialogue = screen.Panels.GetPopup<PNL_DialoguePopup>(Hub_UIPanelIds.DialoguePopup);
        var endedCount = 0;
        dialogue.OnDialogueFinished += () => endedCount++;

        dialogue.QueueDialogue(new(LocIDs.Confirm_Ok));
        StepFor(screen, 1);
        screen.Panels.Hide(dialogue);
        // The popup has already been hidden here, so this tap must not count as a second end.
        Tap(screen);
        Assert.Equal(1, endedCount);
        dialogue.QueueDialogue(new(LocIDs.Confirm_Ok));
        StepFor(screen, 1);
        // The count stays at 1 while the second dialogue is open: the earlier hiding must not end
        // it as well.
        Assert.Equal(1, endedCount);
        Tap(screen);
        Assert.Equal(2, endedCount);
    }

    [Fact]
    public void A_dialogue_reacts_to_taps_when_the_popup_before_it_has_closed()
    {
        using var screen = new PanelScreen(PanelScreen.CreateSettings(PNL_DialoguePopup.Template,
            UIPanelReference.Create<UIPanel>("Other", _ => { })));
        var dialogue = screen.Panels.GetPopup<PNL_DialoguePopup>(Hub_UIPanelIds.DialoguePopup);
        var other = screen.Panels.GetPanel((PanelID)"Other");
        var endedCount = 0;
        // The comparison reads the old count and then raises it. The first end reads 0 and queues
        // another dialogue, the second reads 1 and queues nothing, so the chain stops at 2.
        dialogue.OnDialogueFinished += () =>
        {
            // The other popup is already waiting, so it opens before this dialogue.
            if (endedCount++ == 0)
                dialogue.QueueDialogue(new(LocIDs.Confirm_Ok));
        };
        dialogue.QueueDialogue(new(LocIDs.Confirm_Ok));
        other.ShowPopup();
        StepFor(screen, 1);
        Tap(screen);
        StepFor(screen, 1);
        // The dialogue queued by the handler is held back behind the other popup, so its object
        // must still be inactive.
        Assert.False(dialogue.Object.IsActive);
        other.UI_ClosePopup_Confirm();
        StepFor(screen, 1);
        Tap(screen);
        Assert.Equal(2, endedCount);
    }

    [Fact]
    public void Alerts_fade_by_themselves_and_never_overlap()
    {
        using var world = new World();
        LocalisationSetup.Connect(world);
        var alerts = StartAlertService();
        // Showing an alert fails as long as the world has no camera, so this check has to come
        // before the camera is added.
        Assert.Throws<NullReferenceException>(() => alerts.ShowTextAlert("too early"));
        new SceneObject("camera").Add<Camera>();

        alerts.ShowTextAlert(LocIDs.EmailSignin_BlankInput);
        world.RunFrame(0.1f);
        alerts.ShowTextAlert("<b>", 2, _color: Color.Parse("#D93A46"));
        world.RunFrame(0.1f);
        var (first, second) = (alerts.TextAlertSpawnParent.Children[0], alerts.TextAlertSpawnParent.Children[1]);
        Assert.True(first.LocalPosition.Y - second.LocalPosition.Y >= 60);
        // After 21 frames the second alert is about 2.2 seconds old, past its duration of 2. The
        // first is about 2.3 seconds old and stays, because its default duration is longer.
        for (var i = 0; i < 21; i++)
            world.RunFrame(0.1f);
        Assert.Equal([first], alerts.TextAlertSpawnParent.Children);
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
        alerts.ShowTextAlert(LocIDs.EmailSignin_EmailInvalid, 9, _color: Color.Parse("#FFB0A6"));
        window.Step();
        alerts.ShowTextAlert(LocIDs.Armory_CardCrafting_MassBurnConfirmation, 9);
        window.Step();
        alerts.ShowTextAlert("Nala <3", 9);
        window.FinishAnimations();
        window.Save("alerts");
        GameFrameworkBootstrapper.ResetStatics();
    }

    /// <summary>
    /// Always plays ten frames, each 0.001 longer than its share, so that the sum safely passes the
    /// limit: 0.5 seconds become 10 times 0.051, which is 0.51.
    /// </summary>
    static void StepFor(PanelScreen screen, float seconds)
    {
        for (var i = 0; i < 10; i++)
            screen.Step(seconds / 10 + 0.001f);
    }

    /// <summary>
    /// Press and release each get a frame, so that the world steps once with the pointer down and
    /// once with it up.
    /// </summary>
    static void Tap(PanelScreen screen)
    {
        screen.World.Input.SetPointer(new(100, 100), true, default);
        screen.Step();
        screen.World.Input.SetPointer(new(100, 100), false, default);
        screen.Step();
    }

    /// <summary>
    /// Needs an existing world, because the loop runs its frames on World.Current until the start
    /// has completed. These frames last 0 seconds, so the start takes up no game time.
    /// </summary>
    static TextAlertService StartAlertService()
    {
        GameFrameworkBootstrapper.ResetStatics();
        var start = new ServiceProvider([typeof(TextAlertService)], false, false,
            new GameSettings { ServicePrefabs = [TextAlertService.Prefab] })
            .InitServicesAsync();
        while (!start.IsCompleted)
            World.Current.RunFrame(0);
        return Service.Get<TextAlertService>();
    }
}
