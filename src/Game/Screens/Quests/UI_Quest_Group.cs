/*
 * Builds and fills one column of the quest screen: a title flag, a paper with the time until the
 * quests change, and the scrolling list below them. AddTo creates the objects and stores the ones
 * that change later. Setup then takes the quests, writes the title and the time, and passes the
 * quests on to the scroll group, which creates the items.
 */
using Korvu.Engine.Text;
using static Korvu.Records.Backend.PlayfabDataClasses.AllTrackedQuestData;

namespace Korvu.Game.Screens.Quests;

/// <summary>The daily or the weekly quests.</summary>
public sealed class UI_Quest_Group : Component
{
    public UILocLabelBase questHeader = null!, remainingTimeLoc = null!;
    public UI_Quest_ScrollGroup scrollGroup = null!;
    /// <summary>
    /// Not null from the start, so UpdateTimer has an object to read even before Setup.
    /// </summary>
    public TrackedQuestType trackedQuests = new();

    internal static UI_Quest_Group AddTo(SceneObject parent, float left, Vector2 itemSize, Color flagColor)
    {
        var groupArea = parent.AddArea("Quests");
        // Both anchors lie on the parent's left edge, so the negative right margin sets the width
        // to itemSize.X + 60. With left 100 and items 700 wide, the area runs from 100 to 860.
        groupArea.SetAnchorsAndMargins(Vector2.Zero, new(0, 1), left, bottom: 12,
            right: -left - itemSize.X - 60, top: 148);
        var flagPole =
            groupArea.Object.AddPainting(new WoodBoard(Color.Parse("#7FB84A"))
            {
                CornerRadius = 8, Thickness = 0, ShadowSize = 10,
            }, "Pole");
        flagPole.IsRaycastTarget = false;
        flagPole.Area.SetAnchorsAndMargins(Vector2.Zero, new(0, 1), left: -11, bottom: -40, right: -11, top: -8);
        return groupArea.Object.Add<UI_Quest_Group>(group =>
        {
            group.scrollGroup = UI_Quest_ScrollGroup.AddTo(groupArea.Object, itemSize);
            // The 74 units left free at the top make room for the title flag, which is 72 high,
            // and the time paper.
            RectTransform.Of(group.scrollGroup.Object).Fill(top: 74);
            var timePaper = groupArea.Object.AddPaper();
            timePaper.Area.Place(new(0, 1), new(250, -8), new(480, 56));
            timePaper.Object.AddIcon("sands-of-time").Area.Place(new(0, 0.5f), new(26, 0), new(34));
            group.remainingTimeLoc = timePaper.Object
                .AddLabel(textId: 0, TextStyle.Body with { Size = 31 }, TextAlignment.Left);
            ((UILocLabelTextMesh)group.remainingTimeLoc).Area.Fill(left: 68, bottom: 2, right: 10, top: 2);
            var titleFlag = groupArea.Object.AddCloth(flagColor);
            titleFlag.Area.Place(new(0, 1), new(-6, 0), new(272, 72));
            var header = titleFlag.Object.AddLabel(textId: 0, TextStyle.Title with { Size = 46 });
            header.Area.Fill(left: 22, bottom: 4, right: 22, top: 4);
            group.questHeader = header;
        });
    }

    public void Setup(QuestTypes type, TrackedQuestType quests)
    {
        // UpdateTimer reads the refresh time from this field, so it is assigned first.
        trackedQuests = quests;
        questHeader.Set(type == QuestTypes.Weekly ? LocIDs.Quests_Weekly : LocIDs.Quests_Daily);
        UpdateTimer();
        scrollGroup.Setup(quests, canbeClaimed: true);
    }

    public void UpdateTimer()
    {
        // The remaining time stays at 0 until the server has sent the new quests.
        var remainingTime = TimeSpan.FromTicks(Math.Max(0, (trackedQuests.refreshTime - ServerService.Now).Ticks));
        // The Total properties measure the whole span, while Days, Hours and Minutes are its
        // parts: 25.5 hours are written as 1, 1 and 30, and 90 minutes as 1 and 30.
        if (remainingTime.TotalHours > 24)
            remainingTimeLoc.Set(LocIDs.Quests_Refresh3,
                [$"{remainingTime.Days}", $"{remainingTime.Hours}", $"{remainingTime.Minutes}"]);
        else if (remainingTime.TotalMinutes > 60)
            remainingTimeLoc.Set(LocIDs.Quests_Refresh2, [$"{remainingTime.Hours}", $"{remainingTime.Minutes}"]);
        else
            remainingTimeLoc.Set(LocIDs.Quests_Refresh1, [$"{remainingTime.Minutes}"]);
    }
}
