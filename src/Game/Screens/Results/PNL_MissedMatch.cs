/*
 * Reports a match that ended while the player was away. Keep stores the match, Tell fills the
 * popup from it and shows it, and Close forgets it. Until Close has run, another call of Tell
 * shows the same match again. Each time the popup is shown, a routine holds back the OK button
 * until there has been some input and a reading time has passed.
 */
using Korvu.Audio;
using Korvu.Engine.Inputs;
using Korvu.Game.Screens.Rewards;
using Quorvell.Events;

namespace Korvu.Game.Screens.Results;

/// <summary>Tells a player who has come back how his match ended without him, and what it brought or cost.</summary>
public sealed class PNL_MissedMatch : UIPanel_Popup
{
    /// <summary>In seconds. What wakes a screen must not put away what stands on it.</summary>
    const float ReadingTime = 1.2f;

    UILocLabelTextMesh experience = null!, level = null!, stars = null!, note = null!;
    LastBlow lastBlow = null!;
    RectTransform row = null!;
    SceneObject noRoom = null!;
    Painting chest = null!;
    Button key = null!;
    (EndOfRoundInformation Match, bool HasWon)? untold;

    public static UIPanelReference Template => UIPanelReference.Of<PNL_MissedMatch>(Hub_UIPanelIds.MissedMatch, static panel =>
    {
        var board = panel.Dress(new(1400, 580), LocIDs.MissedMatch_Title, LocIDs.MissedMatch_Lost);
        // Asleep on the band.
        board.AddOnlooker("head-curly", 0, 230).Area.AnchoredPosition += new Vector2(0, 62);
        panel.lastBlow = LastBlow.AddTo(board.Object);
        panel.lastBlow.Area.At(new(1, 0.5f), new(-Look.Margin, -4), default);
        var row = panel.row = board.Object.AddArea("Outcome");
        row.Object.Add<StackLayout>(static stack => (stack.IsRow, stack.Spacing, stack.Alignment) = (true, new(Look.Gap), new(0.5f)));
        (panel.experience, panel.level, panel.stars) = (AddTag(Tone.Green, 190), AddTag(Tone.Blue), AddTag(Tone.Gold));
        // The left margin of 70 is the icon's offset of 18 plus its width of 52, so the number
        // starts right beside the star.
        panel.stars.Area.Fill(70, 4, 16, 4);
        panel.stars.Object.Parent!.AddIcon("round-star").Area.At(new(0, 0.5f), new(18, 0), new(52), new(0, 0.5f));
        // Only a first picture; Tell swaps it for the chest that was won.
        panel.chest = row.Object.AddPainting(ChestPictures.Closed(0), "Chest");
        panel.chest.Area.SizeDelta = new(150, 130);
        panel.noRoom = row.Object.AddArea("No Room").Object;
        RectTransform.Of(panel.noRoom).SizeDelta = new(256, 112);
        panel.noRoom.AddLabel(LocIDs.Chest_Slot_Full, TypeStyle.Body with { Size = 32 }).Area.Fill();
        panel.note = board.Object.AddLabel(LocIDs.PostBattle_TooShort, TypeStyle.Body);
        panel.key = board.Object.AddButtonRow().AddButton(LocIDs.Confirm_Ok, Tone.Gold, panel.Close).On(Key.Enter).On(Key.Escape);

        // Returns the label, not the plate, because Tell writes to the label and reaches what it
        // has to hide through Sign.
        UILocLabelTextMesh AddTag(Tone tone, float width = 160)
        {
            var tag = row.Object.AddPlate(tone);
            tag.Area.SizeDelta = new(width, 88);
            var text = tag.Object.AddText("", TypeStyle.Button);
            text.Area.Fill(16, 4, 16, 4);
            return text;
        }
    });

    /// <summary>Keeps a match to tell of, until the player has read it.</summary>
    public void Keep(EndOfRoundInformation match, bool hasWon) => untold = (match, hasWon);

    /// <summary>Whether there was something to tell.</summary>
    public bool Tell()
    {
        if (untold is not var (match, hasWon))
            return false;
        var (before, now) = (match.previousUserData, match.newUserData);
        // The difference in rankInt is the number of stars won or lost: from 12 to 10 gives -2.
        var (gain, steps) = (now.playerExperienceData.playerLastExperienceGain, match.newRankInfo.rankInt - match.previousRankInfo.rankInt);
        experience.SetTextDirectly(() => $"+{gain} {LocManager.GetTextViaLocHashID(LocIDs.PostBattle_XP)}");
        experience.Sign.Object.SetActive(gain > 0);
        level.Set(LocIDs.Battle_LevelRequirement, [$"{now.playerExperienceData.playerLevel}"]);
        level.Sign.Object.SetActive(now.playerExperienceData.playerLevel > before.playerExperienceData.playerLevel);
        // The second section of the format applies to negative numbers and drops their own sign,
        // so the minus written there is the one shown: 2 gives +2 and -2 gives −2. Zero would read
        // +0, but the next line hides the tag.
        stars.SetTextDirectly($"{steps:+0;−0}");
        stars.Sign.Object.SetActive(steps != 0);
        var won = match.matchResultsData?.chestReward?.chestItem;
        chest.Object.SetActive(won is not null);
        if (won is not null)
            chest.Artwork = ChestPictures.Closed(won.newChestData.ChestRarity);
        noRoom.SetActive(match.HasNoRoom(hasWon));
        lastBlow.Show(match.ending);
        // The space kept free on the right. If the match has an ending to show, the text and the
        // row below must also stop short of the last blow.
        var room = Look.Margin + (match.ending is null ? 0 : LastBlow.Width + Look.Gap);
        PopupBodyText!.Area.Fill(Look.Margin, 210, room, 76);
        // The row and the note get the same strip above the button, so both follow the value of
        // room.
        foreach (var line in (ReadOnlySpan<RectTransform>)[row, note.Area])
            line.Between(Vector2.Zero, new(1, 0), Look.Margin, 70, room, -190);
        note.Object.SetActive(match.IsVoid);
        note.Set(match.IsUndecided ? LocIDs.PostBattle_Undecided : LocIDs.PostBattle_TooShort);
        SetBodyText(hasWon ? LocIDs.MissedMatch_Won : LocIDs.MissedMatch_Lost, [match.opponentName]);
        ShowPopup();
        EventManager.Fire(this, new Au_TextPopupPanel());
        return true;
    }

    protected override void OnShowCalled()
    {
        StartRoutine(WaitForReader());
        base.OnShowCalled();
    }

    IEnumerator WaitForReader()
    {
        // The button is still off when the first input arrives, so a key or click made just to
        // wake the screen does not close an unread message.
        key.Interactable = false;
        // Remembers the value at the start, as only a change from it counts as new input.
        var deeds = World.Input.Deeds;
        yield return Wait.For(() => World.Input.Deeds != deeds);
        yield return Wait.Seconds(ReadingTime);
        key.Interactable = true;
    }

    void Close()
    {
        // From here on Tell returns false, until Keep brings another match.
        untold = null;
        UI_ClosePopup_Confirm();
        EventManager.Fire(this, new Au_Confirm());
    }
}
