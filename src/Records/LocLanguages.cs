namespace Korvu.Records;

/// <summary>The languages of the game. The table of texts uses the same names in its header.</summary>
public enum LocLanguages { English = 0, German = 1, Italian = 2, Spanish = 3, Hindi = 4 }
