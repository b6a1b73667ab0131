using System.Numerics;

namespace Korvu.Authoring.Sounds.Signal;

static class Fourier
{
    /// <summary>Replaces the values by their Fourier transform. Their number must be a power of two.</summary>
    public static void Transform(Complex[] values)
    {
        var n = values.Length;
        for (int i = 1, bitReversedIndex = 0; i < n; i++)
        {
            var bit = n >> 1;
            for (; (bitReversedIndex & bit) != 0; bit >>= 1)
                bitReversedIndex ^= bit;
            bitReversedIndex ^= bit;
            if (i < bitReversedIndex)
                (values[i], values[bitReversedIndex]) = (values[bitReversedIndex], values[i]);
        }
        for (var length = 2; length <= n; length <<= 1)
        {
            var half = length / 2;
            var rotations = new Complex[half];
            for (var k = 0; k < half; k++)
                rotations[k] = Complex.FromPolarCoordinates(1, -2 * Math.PI * k / length);
            for (var i = 0; i < n; i += length)
                for (var k = 0; k < half; k++)
                {
                    Complex even = values[i + k], odd = values[i + k + half] * rotations[k];
                    values[i + k] = even + odd;
                    values[i + k + half] = even - odd;
                }
        }
    }
}
