namespace Korvu.Game.Screens.Settings;

public sealed partial class PNL_Settings
{
    static readonly Color languageSelectedColour = Palette.Amber, languageUnselectedColour = Color.Parse("#3F7FB8");

    /// <summary>A button that chooses a language.</summary>
    /// <param name="textLabel">A mark that is visible only on the chosen language.</param>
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
