/*
 * Builds the widgets that show a player's level and experience after a match. AddExperiencePanel
 * and AddSkipHint place them on a Theatre's stage edge, while AddLevelAndExperience can build the
 * same display under another parent. It creates the bar, the level disc, the name and two XP
 * items, and stores them in the fields of a UI_PlayerInfo. Lengths and most texts are not decided
 * here; the caller gets the component to fill them in.
 */
using Korvu.Engine.Text;
using Korvu.UI;

namespace Korvu.Game.Screens.Results;

static class ExperienceWidgets
{
    // A Theatre is the scenery of the screens after a match. The widgets are added to the front of the stage.
    extension(Theatre theatre)
    {
        public UI_PlayerInfo AddExperiencePanel()
        {
            var panel = theatre.StageEdge.AddLevelAndExperience();
            panel.Area.Fill(left: 140, bottom: 30, right: 140, top: 20);
            return panel;
        }

        public SceneObject AddSkipHint()
        {
            var hint = theatre.StageEdge.AddLabel(LocIDs.PostBattle_TapToSkip, TextStyle.Caption with { Size = 30 });
            // The anchors lie on the bottom edge, so the negative top margin puts the upper border
            // 54 above it: a strip 40 high, starting 14 above the edge.
            hint.Area.SetAnchorsAndMargins(Vector2.Zero, new(1, 0), left: 100, bottom: 14, right: 100, top: -54);
            return hint.Object;
        }
    }

    extension(SceneObject parent)
    {
        public UI_PlayerInfo AddLevelAndExperience()
        {
            var area = parent.AddArea("Experience");
            area.Fill();
            var root = area.Object;
            return root.Add<UI_PlayerInfo>(info =>
            {
                info.isPostBattle = true;
                (info.normalBarColour, info.boostedBarColour) = (Color.White, Color.Parse("#FFC890"));
                var barBackground = root.AddImage(WidgetSprites.BarBackground, "Bar");
                // The bar reaches from 46 below the middle to 30 above it, so it is 76 high and
                // centred at -8, like the level disc. The disc, 132 wide around x = 62, covers the
                // bar's left end at 78.
                barBackground.Area.SetAnchorsAndMargins(new(0, 0.5f), new(1, 0.5f), left: 78,
                    bottom: -46, right: 0, top: -30);
                // Must exist before AddFilling is called, which adds its images to this area. The
                // inset keeps the fillings inside the border.
                info.levelBarParent = barBackground.Object.AddArea("Fillings");
                info.levelBarParent.Fill(Theme.BorderWidth, Theme.BorderWidth, Theme.BorderWidth, Theme.BorderWidth);
                info.boostedXPBar = AddFilling(Tone.Blue).Area;
                info.currentXPBarSprite = AddFilling(Tone.Gold);
                info.currentXPBar = info.currentXPBarSprite.Area;
                // This area is always as wide as boostedXPBar, so the icon on its right edge marks the end of that bar.
                var areaWithIcon = info.levelBarParent.Object.AddArea("BoostedBarLength")
                    .Place(new(0, 0.5f), position: default, size: default);
                areaWithIcon.Object.AddIcon("round-bottom-flask")
                    .Area.Place(new(1, 0.5f), position: default, new(48), pivot: new(0.5f));
                info.boostedXPBarIcon = areaWithIcon;
                info.lvlIncrementText = barBackground.Object.AddLabel(LocIDs.PostBattle_XPProgress,
                    TextStyle.Caption with { Size = 38 }, TextAlignment.Right);
                // The negative margins make the text area 14 higher than the bar on both sides,
                // which gives the large text room.
                info.lvlIncrementText.Get<TextMesh>()!.RectTransform.Fill(left: 40, bottom: -14, right: 34, top: -14);
                var levelDisc = root.AddDisc(Tone.Plum);
                levelDisc.Area.Place(new(0, 0.5f), new(62, -8), new(132), pivot: new(0.5f));
                info.lvlCountText = levelDisc.Object.AddText("1", TextStyle.Number with { Size = 62 });
                var playerName = root.AddText("", TextStyle.Caption with { Size = 34 }, TextAlignment.Left);
                playerName.Area.Place(new(0, 1), new(146, 8), new(420, 50));
                info.playerNameText = playerName.TextMesh;
                (info.xpItemPlayed, info.xpItemBonus) =
                    (root.AddXPItem(new(620, -8), Tone.Green), root.AddXPItem(new(1070, -8), Tone.Blue));

                Image AddFilling(Tone tone)
                {
                    var filling = info.levelBarParent.Object.AddImage(WidgetSprites.BarFilling(tone), "Filling");
                    // A filling starts with no size on the left edge, so it shows nothing until it
                    // is given a length.
                    filling.Area.Place(new(0, 0.5f), position: default, size: default);
                    return filling;
                }
            });
        }

        /// <summary>The new item is inactive.</summary>
        public XPItem AddXPItem(Vector2 position, Tone tone)
        {
            var plate = parent.AddPlate(tone);
            // The pivot puts the left edge at position.X. The two items above, at 620 and 1070,
            // therefore end at 1050 and 1500, with a gap of 20 between them.
            plate.Area.Place(new(0, 1), position, new(430, 60), pivot: new(0, 0.5f));
            plate.Object.SetActive(false);
            return plate.Object.Add<XPItem>(item =>
            {
                item.fromText = plate.Object.AddLabel(
                    textId: 0, TextStyle.Caption with { Size = 32 }, TextAlignment.Left);
                // On the plate of 430, this text has the range from 28 to 300 and the amount below
                // has 260 to 404. They share 40 units, but are aligned to opposite sides, so only
                // long texts meet.
                item.fromText.Get<TextMesh>()!.RectTransform.Fill(left: 28, bottom: 2, right: 130, top: 4);
                item.xpText = plate.Object.AddLabel(LocIDs.PostBattle_XPGain,
                    TextStyle.Caption with { Size = 38 }, TextAlignment.Right);
                item.xpText.Get<TextMesh>()!.RectTransform.Fill(left: 260, bottom: 2, right: 26, top: 4);
            });
        }
    }
}
