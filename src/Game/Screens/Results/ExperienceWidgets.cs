using Korvu.Engine.Text;
using Korvu.UI;

namespace Korvu.Game.Screens.Results;

/// <summary>Widgets that show the player's experience.</summary>
static class ExperienceWidgets
{
    extension(Theatre theatre)
    {
        /// <summary>Adds the level and the experience bar to the board at the lower edge of the screen.</summary>
        public UI_PlayerInfo AddExperienceBar()
        {
            var experience = theatre.Board.AddExperienceBar();
            experience.Area.Fill(140, 30, 140, 20);
            return experience;
        }

        public SceneObject AddSkipHint()
        {
            var hint = theatre.Board.AddLabel(LocIDs.PostBattle_TapToSkip, TextStyle.Caption with { Size = 30 });
            hint.Area.FillPart(Vector2.Zero, new(1, 0), 100, 14, 100, -54);
            return hint.Object;
        }
    }

    extension(SceneObject parent)
    {
        /// <summary>Adds the level, the experience bar and two signs for sources of new experience.</summary>
        public UI_PlayerInfo AddExperienceBar()
        {
            var area = parent.AddArea("Experience");
            area.Fill();
            var root = area.Object;
            return root.Add<UI_PlayerInfo>(info =>
            {
                info.isPostBattle = true;
                (info.normalBarColour, info.boostedBarColour) = (Color.White, Color.Parse("#FFC890"));
                var background = root.AddImage(WidgetSprites.BarBackground, "Bar");
                background.Area.FillPart(new(0, 0.5f), new(1, 0.5f), 78, -46, 0, -30);
                info.levelBarParent = background.Object.AddArea("Room");
                info.levelBarParent.Fill(Theme.BorderWidth, Theme.BorderWidth, Theme.BorderWidth, Theme.BorderWidth);
                info.boostedXPBar = AddFilling(Tone.Blue).Area;
                info.currentXPBarSprite = AddFilling(Tone.Gold);
                info.currentXPBar = info.currentXPBarSprite.Area;
                info.boostedXPBarIcon = info.levelBarParent.Object.AddArea("Reach")
                    .Place(new(0, 0.5f), default, new(0, 60));
                info.boostedXPBarIcon.Object.AddIcon("round-bottom-flask")
                    .Area.Place(new(1, 0.5f), default, new(48), new(0.5f));
                info.lvlIncrementText = background.Object.AddLabel(LocIDs.PostBattle_XPProgress,
                    TextStyle.Caption with { Size = 38 }, TextAlignment.Right);
                info.lvlIncrementText.Get<TextMesh>()!.RectTransform.Fill(40, -14, 34, -14);
                var disc = root.AddDisc(Tone.Plum);
                disc.Area.Place(new(0, 0.5f), new(62, -8), new(132), new(0.5f));
                info.lvlCountText = disc.Object.AddText("1", TextStyle.Number with { Size = 62 });
                var name = root.AddText("", TextStyle.Caption with { Size = 34 }, TextAlignment.Left);
                name.Area.Place(new(0, 1), new(146, 8), new(420, 50));
                info.playerNameText = name.TextMesh;
                (info.xpItemPlayed, info.xpItemBonus) =
                    (root.AddXPItem(new(620, -8), Tone.Green), root.AddXPItem(new(1070, -8), Tone.Blue));

                Image AddFilling(Tone tone)
                {
                    var filling = info.levelBarParent.Object.AddImage(WidgetSprites.BarFilling(tone), "Filling");
                    filling.Area.Place(new(0, 0.5f), default, default);
                    return filling;
                }
            });
        }

        /// <summary>Adds a hidden sign for one source of experience.</summary>
        public XPItem AddXPItem(Vector2 position, Tone tone)
        {
            var plate = parent.AddPlate(tone);
            plate.Area.Place(new(0, 1), position, new(430, 60), new(0, 0.5f));
            plate.Object.SetActive(false);
            return plate.Object.Add<XPItem>(item =>
            {
                item.fromText = plate.Object.AddLabel(0, TextStyle.Caption with { Size = 32 }, TextAlignment.Left);
                item.fromText.Get<TextMesh>()!.RectTransform.Fill(28, 2, 130, 4);
                item.xpText = plate.Object.AddLabel(LocIDs.PostBattle_XPGain,
                    TextStyle.Caption with { Size = 38 }, TextAlignment.Right);
                item.xpText.Get<TextMesh>()!.RectTransform.Fill(260, 2, 26, 4);
            });
        }
    }
}
