namespace Korvu.Engine.Text;

/// <param name="Color">Null stands for the colour of the whole text.</param>
readonly record struct CharacterStyle(Font Font, Color32? Color = null, bool Bold = false, bool Italic = false);
