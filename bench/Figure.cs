using System.Globalization;

namespace Bench;

/// <summary>What a measurement found, in its unit.</summary>
readonly record struct Figure(double Value, string Unit)
{
    public override string ToString() => string.Create(CultureInfo.InvariantCulture, $"{Value:0.####} {Unit}");
}
