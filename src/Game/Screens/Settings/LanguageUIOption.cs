namespace Korvu.Game.Screens.Settings;

public sealed partial class PNL_Settings
{
    static readonly Color languageSelectedColour = Palette.Amber, languageUnselectedColour = Color.Parse("#3F7FB8");

    /// <summary>A language in the list, written in that language.</summary>
    sealed record LanguageUIOption(LocLanguages language, Painting image, SceneObject textLabel)
    {
        public void Show(bool isChosen)
        {
            image.Artwork = new ClothSheet(isChosen ? languageSelectedColour : languageUnselectedColour)
            {
                PointLength = 18, Folds = 2, HasSeam = false,
            };
            textLabel.SetActive(isChosen);
        }
    }
}
