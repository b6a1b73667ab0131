namespace Korvu.Game.Creatures;

/// <summary>The places of a creature where effects can hang.</summary>
public enum KorvuBones { Mouth = 0, LeftEye = 1, RightEye = 2, RightPaw = 3, LeftPaw = 4 }
