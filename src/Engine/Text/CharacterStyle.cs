namespace Korvu.Engine.Text;

/// <summary>The style of a character according to the tags around it.</summary>
readonly record struct CharacterStyle(Font Font, Color32? Color = null, bool Bold = false, bool Italic = false);
