namespace Korvu.Engine.Text;

/// <summary>What the tags around a character say about it.</summary>
readonly record struct CharacterStyle(Font Font, Color32? Color = null, bool Bold = false, bool Italic = false);
