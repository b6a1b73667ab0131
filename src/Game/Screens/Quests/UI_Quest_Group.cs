using Korvu.Engine.Text;
using static Korvu.Records.Backend.PlayfabDataClasses.AllTrackedQuestData;

namespace Korvu.Game.Screens.Quests;

/// <summary>The quests of a day or of a week, with the time until they are replaced.</summary>
public sealed class UI_Quest_Group : Component
{
    public UILocLabelBase questHeader = null!, remainingTimeLoc = null!;
    public UI_Quest_ScrollGroup scrollGroup = null!;
    public TrackedQuestType trackedQuests = new();

    internal static UI_Quest_Group AddTo(SceneObject parent, float left, Vector2 itemSize, Color titleColor)
    {
        var area = parent.AddArea("Quests");
        area.FillPart(Vector2.Zero, new(0, 1), left, 12, -left - itemSize.X - 60, 148);
        var pole =
            area.Object.AddPainting(new WoodBoard(Color.Parse("#7FB84A"))
            {
                CornerRadius = 8, Thickness = 0, ShadowSize = 10,
            }, "Pole");
        pole.IsRaycastTarget = false;
        pole.Area.FillPart(Vector2.Zero, new(0, 1), -11, -40, -11, -8);
        return area.Object.Add<UI_Quest_Group>(group =>
        {
            group.scrollGroup = UI_Quest_ScrollGroup.AddTo(area.Object, itemSize);
            RectTransform.Of(group.scrollGroup.Object).Fill(0, 0, 0, 74);
            var timePaper = area.Object.AddPaper();
            timePaper.Area.Place(new(0, 1), new(250, -8), new(480, 56));
            timePaper.Object.AddIcon("sands-of-time").Area.Place(new(0, 0.5f), new(26, 0), new(34));
            group.remainingTimeLoc = timePaper.Object
                .AddLabel(0, TextStyle.Body with { Size = 31 }, TextAlignment.Left);
            ((UILocLabelTextMesh)group.remainingTimeLoc).Area.Fill(68, 2, 10, 2);
            var flag = area.Object.AddCloth(titleColor);
            flag.Area.Place(new(0, 1), new(-6, 0), new(272, 72));
            var header = flag.Object.AddLabel(0, TextStyle.Title with { Size = 46 });
            header.Area.Fill(22, 4, 22, 4);
            group.questHeader = header;
        });
    }

    public void Setup(QuestTypes type, TrackedQuestType quests)
    {
        trackedQuests = quests;
        questHeader.Set(type == QuestTypes.Weekly ? LocIDs.Quests_Weekly : LocIDs.Quests_Daily);
        UpdateTimer();
        scrollGroup.Setup(quests, true);
    }

    public void UpdateTimer()
    {
        // The time stays at 0 until the server has sent the new quests.
        var remainingTime = TimeSpan.FromTicks(Math.Max(0, (trackedQuests.refreshTime - ServerService.Now).Ticks));
        if (remainingTime.TotalHours > 24)
            remainingTimeLoc.Set(LocIDs.Quests_Refresh3,
                [$"{remainingTime.Days}", $"{remainingTime.Hours}", $"{remainingTime.Minutes}"]);
        else if (remainingTime.TotalMinutes > 60)
            remainingTimeLoc.Set(LocIDs.Quests_Refresh2, [$"{remainingTime.Hours}", $"{remainingTime.Minutes}"]);
        else
            remainingTimeLoc.Set(LocIDs.Quests_Refresh1, [$"{remainingTime.Minutes}"]);
    }
}
